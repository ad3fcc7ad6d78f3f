using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Casts the first skill with the player, while the battle stands still.</summary>
public class UIGuide_Skill : UIGuideBase
{
    [Layout] public SceneObject m_kFirstBtn;
    [Layout] public SceneObject m_kSecondBtn;
    [Layout] public SceneObject m_kGuideOne;
    [Layout] public SceneObject m_kGuideTwo;
    [Layout] public UIPicture m_kTexSkill;
    [Layout] public SceneObject m_kHead;
    [Layout] public SceneObject m_kButton;

    public bool m_bCardSelected;
    public int m_nClickBtnOneCount;

    private UIBattlefield? _hud;

    private UIBattlefieldBtnItem? FirstGeneral => _hud.OrNull()?.m_kUIBtn.Find(static button => button.Owner.Active);

    public override void Show(SceneObject? kParent)
    {
        Begin(kParent);
        ShowOnly([m_kGuideOne, m_kGuideTwo], 0);
        RenderUtility.LoadUITextureColored(m_kTexSkill, "UI/_Word/BattleSkillButton0", true);
        _hud = Find<UIBattlefield>();

        var general = BattleState.GetBattlefield()?.GetWarriors()?.GetMilitary(ESide.SIDE_Red)?.GetWarriorAt(0);
        Card card = new(general?.GetCSVID() ?? SYSCardSystem.INVALID_GUID, 1, 0, 0, 0, 0);
        card.SetRebelFateSkill(general?.GetSkillID() ?? 0);
        UICardFactory.PortraitIn(m_kHead).SetCard(card);
        Array.ForEach(m_kHead.GetAllBelow<BoxCollider>(true), static area => area.Enabled = false);
    }

    // The buttons below may still be sliding in.
    protected override void OnEveryFrame()
    {
        PutOver(m_kHead, FirstGeneral.OrNull()?.Owner);
        PutOver(m_kFirstBtn, FirstGeneral.OrNull()?.Owner);
        PutOver(m_kButton, _hud.OrNull()?.m_kSkillCastBtn);
    }

    protected void OnGeneral()
    {
        m_bCardSelected = FirstGeneral != null;
        if (m_bCardSelected && _hud!.m_nSelectedWarrior < 0)
        {
            FirstGeneral!.OnWarriorBtnClick(m_kFirstBtn);
        }

        if (++m_nClickBtnOneCount > 1 || m_bCardSelected)
        {
            ShowOnly([m_kGuideOne, m_kGuideTwo], 1);
        }
    }

    protected void OnSkill()
    {
        if (m_bCardSelected && _hud.OrNull() is { m_nSelectedWarrior: >= 0 } hud)
        {
            hud.OnSkillBtnClick(m_kSecondBtn);
        }

        m_bCardSelected = false;
        UIGuideManager.Finish(GUIDE_TYPE.GT_SKILL);
    }
}
