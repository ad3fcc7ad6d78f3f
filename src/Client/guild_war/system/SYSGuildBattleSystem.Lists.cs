using Shared;
using velmorprotocol;
using static Client.DataTypeIndex;
using static Shared.ProtocolType;

namespace Client;

/// <summary>Bids, pairs and rankings of the season. Each reply raises the counter of a slot that is reserved for it.</summary>
public partial class SYSGuildBattleSystem
{
    private const float WaitShowsAfter = 1;
    private const float WaitEndsAfter = 3;

    public SCGuildWarPairInfo? GuildWarPairInfo;
    public SCGroupServerGuilds? GuildWarJoinList;
    public SCGlobalGuildInfo? GuildLeaderInfo;
    public SCGuildWarGlobalGuildRanking? GuildRank;
    public SCGuildWarGlobalPlayerRanking? PlayerRank;

    /// <summary>The rounds of the player's guild.</summary>
    public SCGuildWarPairInfo? GuildWarSituation;

    public SCGetAllGuildWarBidInfo? GuildBidInfo;

    /// <summary>The guild whose leader was asked for last; -1 once he has been shown.</summary>
    public int m_nSelectGuildIndex;

    public SCNotifyGuildWarStage? GetGuildWarStage() => GuildWarStage;

    public SCGuildWarPairInfo? GetGuildWarPariInfo() => GuildWarPairInfo;

    public SCGroupServerGuilds? GetGuildWarJoinList() => GuildWarJoinList;

    public SCGuildWarGlobalGuildRanking? GetGuildRanking() => GuildRank;

    public SCGuildWarGlobalPlayerRanking? GetPlayerRanking() => PlayerRank;

    public SCGuildWarPairInfo? GetGuildWarSituation() => GuildWarSituation;

    public SCGetAllGuildWarBidInfo? GetGuildWarBidInfo() => GuildBidInfo;

    public int GetSelectGuildId() => m_nSelectGuildIndex;

    public SCGlobalGuildInfo? GetLeaderInfo()
    {
        m_nSelectGuildIndex = -1;
        return GuildLeaderInfo;
    }

    public void OnReqGuildWarBidInfo() => Request(CS_REQ_GET_ALL_GUILD_WAR_BID_INFO);

    public void OnReqGuildWarDoBid(int nNum) =>
        Wire.Send(new CSReqBidForGuildWar { bid_count = (uint)nNum }, CS_REQ_BID_FOR_GUILD_WAR);

    public void OnReqGuildWarJoinList() => Request(CS_REQ_GROUP_SERVER_GUILDS);

    public void OnReqGuildLeaderInfo(int guildId)
    {
        m_nSelectGuildIndex = guildId;
        Wire.Send(new CSReqGlobalGuildInfo { guild_id = (uint)guildId }, CS_REQ_GLOBAL_GUILD_INFO);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)SC_GLOBAL_GUILD_INFO, WaitShowsAfter, WaitEndsAfter);
    }

    public void OnReqGuildWarSituation(int nServerID, int nGuildId) =>
        Wire.Send(new CSReqGuildWarPairInfo { guild_id = (uint)nGuildId, server_id = (uint)nServerID },
            CS_REQ_GUILD_WAR_PAIR_INFO);

    public void OnReqAllGuildList() => Request(CS_REQ_GUILD_WAR_GLOBAL_GUILD_RANKING);

    public void OnReqPlayerList() => Request(CS_REQ_GUILD_WAR_GLOBAL_PLAYER_RANKING);

    public void OnReqGuildWarList() => Request(CS_REQ_GUILD_WAR_GROUP_ALL_PAIRS_INFO);

    public void OnReqGuildWarState() => Request(CS_REQ_GUILD_WAR_STAGE);

    private static void Request(ProtocolType id) => Wire.Send(new GameEvent(), id);

    private static void Keep<TRecord>(ProtocolType id, DataTypeIndex slot, Action<TRecord> keep) where TRecord : class =>
        Wire.Listen<TRecord>(id, record =>
        {
            keep(record);
            PlayerData.Instance().IncreaseDirtyFlag(slot);
        });

    private void ListenToLists()
    {
        Keep<SCGetAllGuildWarBidInfo>(SC_GET_ALL_GUILD_WAR_BID_INFO, DTI_GuildBidInfo, bids => GuildBidInfo = bids);
        Keep<SCGroupServerGuilds>(SC_GROUP_SERVER_GUILDS, DTI_GuildJoinList, guilds => GuildWarJoinList = guilds);
        Keep<SCGlobalGuildInfo>(SC_GLOBAL_GUILD_INFO, DTI_GuildLeaderInfo, leader => GuildLeaderInfo = leader);
        Keep<SCGuildWarPairInfo>(SC_GUILD_WAR_SELF_PAIR_INFO, DTI_GuildWarSituation, pairs => GuildWarSituation = pairs);
        Keep<SCGuildWarPairInfo>(SC_GUILD_WAR_GROUP_ALL_PAIRS_INFO, DTI_GuildInfoList, pairs => GuildWarPairInfo = pairs);
        Keep<SCGuildWarGlobalGuildRanking>(SC_GUILD_WAR_GLOBAL_GUILD_RANKING, DTI_GuildAllGuildRank,
            ranking => GuildRank = ranking);
        Keep<SCGuildWarGlobalPlayerRanking>(SC_GUILD_WAR_GLOBAL_PLAYER_RANKING, DTI_GuildPlayerRank,
            ranking => PlayerRank = ranking);
        MessageDispatcher.Instance().RegeditMsgFunc((int)SC_BID_FOR_GUILD_WAR, (_, _) => OnReqGuildWarBidInfo());
    }
}
