using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The way into the team battle between the servers.</summary>
public class SYSActivityTeamBattle : SYSAcivityBase
{
    private const int Matching = 0, Punished = 2;

    public override bool JoinIn()
    {
        Wire.Send(Wire.Numbers(m_iAcivityID), ProtocolType.CS_ACTIVITY_EVENT);
        return true;
    }

    public override void OnAcivityEvent(GameEvent kEvent)
    {
        var teams = SYSGuildTeamBattleSystem.Instance();
        if (teams.GetTeamInfo() is not { } room)
        {
            UIManager.Instance().ShowTeamBattleUI();
            return;
        }

        switch (teams.GetTeamInfoState())
        {
            case ERoomState.ERS_NoTeam or ERoomState.ERS_TeamReady:
                UIManager.Instance().ShowTeamBattleUI();
                break;
            case ERoomState.ERS_TeamJoin:
                Wait(room, Matching);
                break;
            case ERoomState.ERS_TeamFight:
                Wire.Send(new GameEvent(), ProtocolType.CS_REQ_GLOBAL_WAR_INFO);
                break;
            case ERoomState.ERS_TeamPunish:
                Wait(room, Punished);
                break;
        }
    }

    private static void Wait(SCNotifyGlobalRoomInfo room, int why)
    {
        if (UIManager.Instance().ShowWaitingTime()?.Get<UITeamBattleWaitTime>() is { } waiting)
        {
            waiting.SetData(room.start_match_time, why);
            waiting.Owner.SetActive(true);
        }
    }
}
