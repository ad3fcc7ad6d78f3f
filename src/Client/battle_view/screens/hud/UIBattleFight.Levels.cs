using Engine;
using Shared;
using Widgets;

namespace Client;

// What team battles, the world boss and master levels add to the panel.
public partial class UIBattleFight
{
    private const float m_UpdateStep = 0.5f;

    /// <summary>The camp of the boss cities that are held with a buff.</summary>
    private const int BuffedCamp = 5;

    [Layout] public UILabel m_kLabRoundTime;
    [Layout] public UILabel m_kLabOtherGoal;
    [Layout] public SceneObject m_kObjShowTeammatesHP;
    [Layout] public UISprite m_kSprSelect;

    private UIScript? m_nGlobalBoss;
    private ulong m_nLevelLimitTime;

    protected void OnChangeHP()
    {
        Battle.m_bShowTeammatesHP = !Battle.m_bShowTeammatesHP;
        ShowTeammatesHP();
    }

    /// <summary>The time or the goal, where there are no names.</summary>
    public bool HasLineUnderHead => m_kLabRoundTime.text.Length > 0 || m_kLabOtherGoal.Owner.Active;

    private void InitLevel()
    {
        var (isTeam, isBoss) = (Battle.IsTeamBattleType(-1), SYSBuzhen.Instance().IsGlobalBosslevel());
        m_kObjTitle.SetActive(!isTeam && !isBoss);
        m_kObjVS.SetActive(m_kObjTitle.Active);
        m_kObjShowTeammatesHP.SetActive(isTeam);
        if (isTeam)
        {
            ShowTeammatesHP();
            this.Watch(Battle.GetRoundTime, UpdateRoundTime);
        }

        if (isBoss && CSVGlobalBossCity.Instance().GetItem(SYSBuzhen.Instance().GetGlobalBossCityId()) is { } city)
        {
            InitBoss(city);
            this.Watch(LogicDllInterface.GetCurResolvedRound, updateBossBloodAndTime);
        }

        if (MasterGoal.OfLevel() is { } goal)
        {
            m_kLabOtherGoal.Owner.SetActive(true);
            this.Watch(static () => (int)(FrameTime.Now / m_UpdateStep), () => updateGoalTex(goal));
        }
    }

    private void ShowTeammatesHP()
    {
        m_kSprSelect.Sprite = Battle.m_bShowTeammatesHP ? "ButtonChoose_Tex" : "ButtonNot_Tex";
        BattleState.GetBattlefield()?.GetUIHPMgr()?.ShowTeammatesHP(Battle.m_bShowTeammatesHP);
    }

    private void UpdateRoundTime() => m_kLabRoundTime.text = UT_TimeSystem.GetFormatTimeByMinPlus(Battle.GetRoundTime());

    private void InitBoss(CSVGlobalBossCity.Item city)
    {
        m_nLevelLimitTime = (ulong)Math.Max(0, city.nLimitTime);
        m_nGlobalBoss = UIManager.Instance().GetGlobalBossBlood(Owner);
        m_nGlobalBoss.OrNull()?.CallMethod("SetName", city.strCityName);
        m_nGlobalBoss.OrNull()?.CallMethod("SetBuff", city.nCamp == BuffedCamp);
        if (SYSGlobalBossSystem.Instance().GetCityInfoById(city.id) is { } state)
        {
            m_nGlobalBoss.OrNull()?.CallMethod("SetBloodData", state.dnowhp, city.dCityHP);
        }
        else
        {
            DebugEx.LogError($"no city info-----{city.id}---{city.strName}");
        }
    }

    private void updateGoalTex(MasterGoal goal) => m_kLabOtherGoal.text = goal.Progress() ?? goal.Plain();

    private void updateBossBloodAndTime()
    {
        if (m_nLevelLimitTime > 0)
        {
            m_kLabRoundTime.text = ConstString.LanFormat("UI_ConquereTime",
                m_nLevelLimitTime - Math.Min(m_nLevelLimitTime, Battle.GetRoundTime()));
        }

        m_nGlobalBoss.OrNull()?.CallMethod("ReduceBlood",
            BattleStatistics.GetStatictisData(0).Sum(static general => (long)general.Dealt));
    }
}
