using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A general's button on the battle screen: his life and rage, and whether he can cast his skill now.</summary>
public class UIBattlefieldBtnItem : Component
{
    internal const float FullRage = 1000;

    private const float PortraitScale = 0.9f;

    [Layout] public UIBattlefield m_kUIParent;
    [Layout] public UISlider m_kHP;
    [Layout] public UISlider m_kRage;
    [Layout] public SceneObject m_SkillDescRoot;
    [Layout] public UILabel m_kSkillName;
    [Layout] public UILabel m_kLabNeed;
    [Layout] public SceneObject m_kObjReady;

    private int m_nGID;
    private float m_fNeedMorale;
    private bool m_bCanCastSkill;
    private bool m_bDead;
    private UIPortraitById? m_kCardUI;

    private static BattleWarriors? Roster => BattleState.GetBattlefield()?.GetWarriors();

    private bool IsSelected => m_kUIParent.m_nSelectedWarrior == m_nGID;

    public void SetGlobalIndex(int nIndex) => m_nGID = nIndex;

    public void OnWarriorBtnClick(SceneObject? go)
    {
        if (!m_bDead && !SYSBattleSystem.Instance().GetModeRunning(EDllRunMode.RM_REPLAY | EDllRunMode.RM_AUTO))
        {
            TellScreen();
        }
    }

    public void setSkillPanelOut() => m_SkillDescRoot.SetActive(true);

    public void setSkillPanelIn() => m_SkillDescRoot.SetActive(false);

    public void SkillExpand() => m_SkillDescRoot.SetActive(!m_SkillDescRoot.Active);

    public void SetLocalPosition(Vector3 position) => Transform.LocalPosition = position;

    protected override void OnFirstFrame()
    {
        if (Roster?.GetWarriorByGlobalID(m_nGID) is not { } general)
        {
            return;
        }

        var skill = CSVSkill.Instance().GetItem(general.GetSkillID());
        m_kSkillName.text = skill?.strName ?? "";
        m_fNeedMorale = skill?.fNeedMoral ?? 0;
        m_kLabNeed.text = $"{m_fNeedMorale:0.#}";
        m_kCardUI = BattlePictures.AddPortrait(Owner, PortraitScale, general.GetCSVID(), general.GetSkillID(), general.wSkinID);
    }

    protected override void OnEveryFrame()
    {
        if (m_bDead && IsSelected)
        {
            LetGo();
        }

        if (m_bDead || Roster?.GetWarriorByGlobalID(m_nGID) is not { } general)
        {
            return;
        }

        m_bDead = general.m_bWarriorDead;
        m_kHP.value = general.GetHPPercent();
        m_kRage.value = general.GetRagePoint() / FullRage;
        m_kRage.Owner.SetActive(general.GetRagePoint() > 0 && !m_bDead);
        var morale = Roster.GetMorale(ESide.SIDE_Red);
        SetCastable(!m_bDead && LogicDllInterface.CouldCast(m_nGID) && (morale > m_fNeedMorale || SYSBattleSystem.IsNothing(morale - m_fNeedMorale)));
        if (m_bDead)
        {
            ShowFallen();
        }

        m_SkillDescRoot.SetActive(IsSelected);
    }

    private void TellScreen() => m_kUIParent.WarriorBtnClick(m_nGID, m_bCanCastSkill, (int)MathF.Round(m_fNeedMorale));

    // The cast button follows the selected general without another press.
    private void SetCastable(bool castable)
    {
        if (castable == m_bCanCastSkill)
        {
            return;
        }

        m_bCanCastSkill = castable;
        m_kCardUI.OrNull()?.SetOutlineEffect(castable);
        m_kObjReady.SetActive(castable);
        if (IsSelected)
        {
            TellScreen();
        }
    }

    private void ShowFallen()
    {
        m_kCardUI.OrNull()?.SetDead(true);
        Owner.Get<BoxCollider>()?.Enabled = false;
    }

    /// <summary>A general who falls while selected stays selected until another one is, and the ally waits for that.</summary>
    private void LetGo()
    {
        setSkillPanelIn();
        m_kUIParent.ShowSkillCastBtnRoot(false);
        BattleState.GetBattlefield()?.m_kSkillTargetsUpdater?.SetMornitorWarriorID(-1);
    }
}
