using Shared;
using velmorprotocol;
using static Shared.player_act_type;
using static Shared.ProtocolType;

namespace Client;

/// <summary>What the player orders on the map. The server judges it.</summary>
public partial class SYSGuildAndGlobleInterface
{
    private const int Focus = 1;
    private const float WaitShowsAfter = 1;
    private const float WaitEndsAfter = 3;

    /// <summary>Looks at a building.</summary>
    public void ReqGuildWarAct(int iCityID) => Act(ACT_BUILDING_VIEW, building: (uint)iCityID, tellsWar: true);

    public void ReqBattleWarAct(player_act_type act_type, uint pid) => Act(act_type, player: pid, tellsWar: true);

    public void ReqBattleWarActMoveTo(uint iCityID, List<uint> path) =>
        Act(ACT_BUILDING_MOVE_TO, building: iCityID, path: path, tellsWar: !isInGuildBattle);

    public void ReqBattleWarActDeploy(uint iCityID) => Act(ACT_BUILDING_DEPLOY, building: iCityID);

    public void ReqBattleWarActKick(uint uiPlayerID, uint uiCityID) => Act(ACT_KICKOFF, building: uiCityID, player: uiPlayerID);

    /// <summary>Marks a building for everybody on the player's side.</summary>
    public void SendMasterCmd(int iCity)
    {
        if (isInGuildBattle)
        {
            Send(new CSReqGuildWarMasterCmd { building_id = (uint)iCity, cmd_type = Focus }, CS_REQ_GUILD_WAR_MASTER_CMD);
        }
        else
        {
            Send(new CSReqGlobalWarMasterCmd { building_id = (uint)iCity, cmd_type = Focus }, CS_REQ_GLOBAL_WAR_MASTER_CMD);
        }
    }

    public void RefreshFeed()
    {
        if (isInGuildBattle)
        {
            Send(new CSReqGuildWarBattleFeed { guild_id_a = GetIDRed(), guild_id_b = GetIDBlue() },
                CS_REQ_GUILD_WAR_ROUND_BATTLE_FEED);
        }
        else
        {
            Send(new CSReqGlobalWarBattleFeed { room_id_a = GetIDRed(), room_id_b = GetIDBlue() }, CS_REQ_GLOBAL_WAR_BATTLE_FEED);
        }
    }

    /// <summary>One more fight.</summary>
    public void ReqBuyCount() =>
        SYSEventSystem.Instance().SendGameEvent(
            (int)(isInGuildBattle ? CS_REQ_BUY_BATTLE_COUNT : CS_REQ_GLOBAL_BUY_BATTLE_COUNT), 0);

    /// <summary>Asks for the best fighters of a pair's round; between rooms there is only the one that runs.</summary>
    public void OnReqKillList(uint red, uint blue, uint round)
    {
        if (isInGuildBattle)
        {
            Send(new CSReqGuildWarRoundGlobalPlayerRanking { guild_id_a = red, guild_id_b = blue, round_idx = round },
                CS_REQ_GUILD_WAR_ROUND_GLOBAL_PLAYER_RANKING);
            SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)SC_GUILD_WAR_ROUND_GLOBAL_PLAYER_RANKING, WaitShowsAfter,
                WaitEndsAfter);
        }
        else
        {
            SYSEventSystem.Instance().SendGameEvent((int)CS_REQ_GLOBAL_WAR_PLAYER_RANKING, 0);
        }
    }

    private void Act(player_act_type act, uint building = 0, uint player = 0, List<uint>? path = null, bool tellsWar = false)
    {
        var (side, server) = tellsWar ? (War.m_iGuildIDRed, War.m_iServerIDRed) : (0, 0);
        if (isInGuildBattle)
        {
            Send(new CSReqGuildWarAct
            {
                act_type = (uint)act,
                building_id = building,
                player_id = player,
                path_nodes = path,
                guild_id = side,
                server_id = server,
            }, CS_REQ_GUILD_WAR_ACT);
        }
        else
        {
            Send(new CSReqGlobalWarAct
            {
                act_type = (uint)act,
                building_id = building,
                player_id = player,
                path_nodes = path,
                room_id = side,
                server_id = server,
            }, CS_REQ_GLOBAL_WAR_ACT);
        }
    }
}
