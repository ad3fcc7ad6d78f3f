using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The way into the team battle between the servers.</summary>
public class SYSActivityTeamBattle : SYSAcivityBase
{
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
                UITeamBattleWaitTime.Open(room.start_match_time, UITeamBattleWaitTime.ENoticeType.ENT_Waiting);
                break;
            case ERoomState.ERS_TeamFight:
                TeamRooms.EnterWar();
                break;
            case ERoomState.ERS_TeamPunish:
                UITeamBattleWaitTime.Open(room.start_match_time, UITeamBattleWaitTime.ENoticeType.ENT_Punish);
                break;
        }
    }
}
