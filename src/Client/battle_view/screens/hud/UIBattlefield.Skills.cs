using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

// Choosing a general and asking for his skill, or for the friend's.
public partial class UIBattlefield
{
    public const int MAX_BUTTONS = 5;

    private const int Nobody = -1;

    [Layout] public UIGridBox m_kGridWarroirs;
    [Layout] public UIBattlefieldBtnItem m_kItem;
    [Layout] public SceneObject m_kSkillCastBtn;
    [Layout] public UIPicture m_kSkillCastBtnBG;
    [Layout] public SceneObject m_kSkillCastBtnFx;
    [Layout] public SceneObject m_kSkillFriendCastBtn;
    [Layout] public UIPicture m_kTexFriendHead;

    public readonly List<UIBattlefieldBtnItem> m_kUIBtn = [];
    public int m_nSelectedWarrior = Nobody;

    private int m_nFriendWarrior = Nobody;
    private bool m_bCanCastSkill;
    private bool m_bCanCastFriendSkill;

    /// <summary>A request has gone out in this round.</summary>
    private bool m_bCasted;

    private static SkillTargetsUpdater? Targets => BattleState.GetBattlefield()?.m_kSkillTargetsUpdater;

    private bool TakesRequests => LogicDllInterface.GetBattleFinished() == 0 && !m_bCasted && !IsWatched;

    public Vector3 GetSkillGuideButton1() => m_kUIBtn is [var first, ..] ? PlaceInPanel(first.Transform) : Vector3.Zero;

    public Vector3 GetSkillGuideButton2() => PlaceInPanel(m_kSkillCastBtn.Transform);

    /// <summary>Only the friend's button; the general's own comes and goes with the column.</summary>
    public void ShowSkillCastBtnRoot(bool bShow) =>
        m_kSkillFriendCastBtn.SetActive(bShow && m_bCanCastFriendSkill && !Battle.m_bDemon);

    /// <summary>Selects a general, or lets him go when nothing has changed since he was selected.</summary>
    public void WarriorBtnClick(int nIndex, bool bCanCastSkill, int fNeedMorale)
    {
        if (nIndex == m_nSelectedWarrior && bCanCastSkill == m_bCanCastSkill)
        {
            Select(Nobody, false);
            return;
        }

        ShowSkillCastBtnRoot(true);
        Select(nIndex, bCanCastSkill);
        if (bCanCastSkill)
        {
            MessageHelper.Broadcast(MessageName.MN_SelectWarrior, true);
        }
    }

    public void OnSkillBtnClick(SceneObject? go)
    {
        if (TakesRequests && m_bCanCastSkill)
        {
            Request(m_nSelectedWarrior);
            Select(Nobody, false);
            Targets?.ClearAll();
            MessageHelper.Broadcast(MessageName.MN_SelectWarrior, false);
        }
    }

    protected void OnSkillFriendClick()
    {
        if (!TakesRequests || !m_bCanCastFriendSkill)
        {
            return;
        }

        if (LogicDllInterface.CouldCast(m_nFriendWarrior))
        {
            Request(m_nFriendWarrior);
        }
        else
        {
            SYSInfoSystem.ToastKey("Battle_AllyWaits");
        }
    }

    private static bool HasCast(int warrior)
    {
        const int Neutral = (int)ESide.SIDE_Neutral;
        for (var i = 0; i < LogicDllInterface.GetSkillCastCount(Neutral); i++)
        {
            LogicDllInterface.GetSkillCastItem(Neutral, i, out _, out var caster);
            if (caster == warrior)
            {
                return true;
            }
        }

        return false;
    }

    private void ShowFriend()
    {
        if (HasCast(m_nFriendWarrior))
        {
            m_bCanCastFriendSkill = false;
            ShowSkillCastBtnRoot(false);
        }

        UIManager.Instance().SetGray(m_kSkillFriendCastBtn, !LogicDllInterface.CouldCast(m_nFriendWarrior));
    }

    private static Vector3 PlaceInPanel(Transform button) =>
        button.Owner.GetAbove<UIDrawPanel>()?.Transform.PointToLocal(button.Position) ?? Vector3.Zero;

    private void Request(int caster)
    {
        m_bCasted = true;
        MessageHelper.Broadcast(MessageName.MN_RequestSkillCast, caster);
    }

    private void Select(int warrior, bool canCast)
    {
        (m_nSelectedWarrior, m_bCanCastSkill) = (warrior, canCast);
        BattlePictures.Load(m_kSkillCastBtnBG, canCast ? "UI/_Word/BattleSkillButton0" : "UI/_Word/BattleSkillButton1");
        m_kSkillCastBtnFx.SetActive(canCast);
        Targets?.SetMornitorWarriorID(warrior);
    }

    private void _cloneAndInitItems()
    {
        var formation = SYSBuzhen.Instance();
        var red = BattleState.GetBattlefield()?.GetWarriors()?.GetMilitary(ESide.SIDE_Red);
        var generals = (red?.m_Warriors.Values.AsEnumerable() ?? [])
            .Where(warrior => !warrior.IsCreature() && !(formation.IsMasterlevel() && formation.IsExWarrior(warrior.GetCSVID())))
            .Take(MAX_BUTTONS).ToList();
        UIRows.Fill(m_kUIBtn, m_kItem, m_kGridWarroirs.Owner, generals.Count, (button, i) =>
        {
            button.Owner.Name = $"General{i + 1}";
            button.SetGlobalIndex(generals[i].GetGlobalIndex());
        });
        m_kGridWarroirs.Reposition();
    }

    // A friend's general comes without a level.
    private void InitFriendSkillButton()
    {
        var first = BattleState.GetBattlefield()?.GetWarriors()?.GetMilitary(ESide.SIDE_Neutral)?.GetWarriorAt(0);
        m_bCanCastFriendSkill = first?.GetLevel() == 0;
        if (m_bCanCastFriendSkill)
        {
            m_nFriendWarrior = first!.GetGlobalIndex();
            BattlePictures.LoadHead(m_kTexFriendHead, first.GetCSVID());

            // He comes once, when he is called and has somebody to help, or late by himself.
            // Greying passes over a hidden button, so it is done again whenever that one comes back.
            this.Watch(() => (HasCast(m_nFriendWarrior), LogicDllInterface.CouldCast(m_nFriendWarrior),
                m_kSkillFriendCastBtn.ActiveInScene), ShowFriend);
        }

        ShowSkillCastBtnRoot(true);
    }
}
