using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The timer of the team battle and the glow of the guild war.</summary>
public partial class UIMain
{
    public ERoomState m_eTeamState;
    public uint m_nTeamTime;
    public float _fGuildWarFxState = WarCheckEvery;

    private const float WarCheckEvery = 3;

    public void InitTime()
    {
        m_nTeamTime = 0;
        m_kBtnTeamTime.SetActive(false);
    }

    public void SetTeamBattleTime()
    {
        SYSGuildTeamBattleSystem teams = SYSGuildTeamBattleSystem.Instance();
        if (teams.GetTeamInfo() is not { } room)
        {
            m_eTeamState = ERoomState.ERS_NoTeam;
            InitTime();
            teams.OnReqTeamBattleWarInfo();
            return;
        }

        m_eTeamState = teams.GetTeamInfoState();
        if (m_eTeamState is < ERoomState.ERS_TeamReady or > ERoomState.ERS_TeamPunish)
        {
            InitTime();
            return;
        }

        bool isFight = m_eTeamState == ERoomState.ERS_TeamFight;
        m_kIconFight.SetActive(isFight);
        m_kIconWait.SetActive(!isFight);
        m_kLabTime.color = isFight ? new Color(1, 0.92f, 0.016f)
            : m_eTeamState == ERoomState.ERS_TeamPunish ? new Color(1, 0, 0)
            : Color.White;
        if (isFight || m_eTeamState == ERoomState.ERS_TeamJoin)
        {
            m_kBtnTeamTime.SetActive(true);
        }

        m_nTeamTime = m_eTeamState == ERoomState.ERS_TeamReady ? 0 : room.start_match_time;
    }

    public void OnUpdateRewardTime()
    {
        ulong now = UT_TimeSystem.Instance().GetServerTime();
        switch (m_eTeamState)
        {
            case ERoomState.ERS_NoTeam:
                Show(m_kBtnTeamTime, false);
                break;
            case ERoomState.ERS_TeamReady:
                Show(m_kBtnTeamTime, true);
                m_kLabTime.text = ConstString.Lan("UI_TeamBattle_Notice19");
                break;
            case ERoomState.ERS_TeamPunish when m_nTeamTime > 0:
                Show(m_kBtnTeamTime, m_nTeamTime > now);
                m_kLabTime.text = UT_TimeSystem.GetFormatTime(Math.Max(m_nTeamTime, now) - now);
                break;
            case not ERoomState.ERS_TeamPunish when m_nTeamTime > 0:
                Show(m_kBtnTeamTime, true);
                m_kLabTime.text = now <= m_nTeamTime
                    ? ConstString.Lan("UI_TeamBattle_Notice18")
                    : UT_TimeSystem.GetFormatTime(now - m_nTeamTime);
                break;
        }
    }

    public void CheckTeamState()
    {
        SYSGuildTeamBattleSystem teams = SYSGuildTeamBattleSystem.Instance();
        if (teams.GetTeamInfo() is not { } room || m_eTeamState is ERoomState.ERS_NoTeam or ERoomState.ERS_TeamReady)
        {
            UIManager.Instance().ShowTeamBattleUI();
        }
        else if (m_eTeamState == ERoomState.ERS_TeamFight)
        {
            TeamRooms.EnterWar();
        }
        else
        {
            UITeamBattleWaitTime.Open(room.start_match_time, m_eTeamState == ERoomState.ERS_TeamPunish
                ? UITeamBattleWaitTime.ENoticeType.ENT_Punish
                : UITeamBattleWaitTime.ENoticeType.ENT_Waiting);
        }
    }

    public void OnTeamBattle(SceneObject? go) => CheckTeamState();

    public void OnTest(SceneObject? go) => CheckTeamState();

    public void CheckGuildWarState()
    {
        if (SYSGuildBattleSystem.Instance().GetGuildWarStage()?.season_info is null)
        {
            SYSGuildBattleSystem.Instance().OnReqGuildWarState();
        }
    }

    public void _UpdateWarFx()
    {
        _fGuildWarFxState += FrameTime.Delta;
        if (_fGuildWarFxState < WarCheckEvery)
        {
            return;
        }

        _fGuildWarFxState = 0;
        SYSGuildBattleSystem war = SYSGuildBattleSystem.Instance();
        Show(m_kBtnGuildFX, war.GetTextInfo(EGWTextType.EGWTT_FX, UT_TimeSystem.ServerTimeToDate(), 0, out string _)
            && war.IsJionGuildWar(SYSServerSystem.Instance().GetRealServerID()));
    }
}
