using System.Globalization;
using Shared;
using velmorprotocol;
using static Shared.ERankType;

namespace Client;

/// <summary>The rankings, each kept as the server sent it last.</summary>
public partial class SYSRankingSystem : Singleton<SYSRankingSystem>
{
    /// <summary>
    /// One reward of a place. A guild's row has its emblem here:
    /// the icon's type, and the border's as the count.
    /// </summary>
    public class TopRewardData
    {
        public int nType;
        public int nCount;
        public int nParam1;
        public string strParam = "";
    }

    /// <summary>A row of a ranking, as it is shown.</summary>
    public class TopListItem
    {
        public ERankType eType;
        public int playerID;
        public string playername = "";
        public int head;
        public int maxZhanli;
        public int rank;
        public string guildName = "";
        public int serverId;
        public int nMaxCount;
        public string param1 = "";
        public string param2 = "";
        public string param3 = "";
        public uint recordTime;
        public List<TopRewardData>? rewardList = [];
        public SelfAvatar? avatarInfo;
        public List<GlobalPlayer> kTeamPlayer = [];
    }

    /// <summary>A ranking as the server sent it last.</summary>
    public class TopListInfo
    {
        public int nRankType;
        public int updateTime;
        public int resetTime;
        public int nMyRank;
        public List<TopListItem>? rankItems;
    }

    public Dictionary<int, TopListInfo> m_TopList = [];

    /// <summary>The last reply; null when it couldn't be read.</summary>
    public SCTopList? m_kTopListData = new();

    public int m_nRankType;
    public int m_AnniverRankType;

    private static int OwnId => unchecked((int)PlayerData.Instance().GetPlayerID());

    public void Init()
    {
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_TOPLIST_REP, OnRecieveTopList);
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_ANNIVERSARY_TEAM_RANK, OnRecieveAnniverRankdata);
        SYSBroadcastSystem.Instance().RegisterParseFunc((int)EBroadcastType.EB_Toplist_Champion, OnBroadcastToplistInfo);
    }

    public TopListInfo? GetTopListInfo(int ranktype) => m_TopList.GetValueOrDefault(ranktype);

    public int GetUpdateTime(int nRankType) => GetTopListInfo(nRankType)?.updateTime ?? 0;

    /// <summary>When a list starts over; 0 for one that never does.</summary>
    public int GetResetTime(int nRankType) => nRankType == (int)ERT_Arena
        ? SYSArenaSystem.Instance().SeasonEnd
        : GetTopListInfo(nRankType)?.resetTime ?? 0;

    /// <summary>The server answers with rows only when they have changed since those that are held.</summary>
    public void RequestUpdate(int nRankType) =>
        Send(Wire.Numbers(nRankType, Entry(nRankType).updateTime), ProtocolType.CS_TOPLIST_QUERY);

    /// <summary>Asks whoever has the list: those of guilds and the arena belong to other systems.</summary>
    public void Ask(ERankType kind)
    {
        switch (kind)
        {
            case ERT_Guild:
                SYSGuild.Instance().ReqAllGuildList();
                break;
            case ERT_Arena:
                SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_ARENA_GET_TOTAL_RANK, 0);
                break;
            default:
                RequestUpdate((int)kind);
                break;
        }
    }

    /// <param name="rankType">The kind under which the answer is kept; the server isn't told.</param>
    public void RequestAnniverRankData(int start, int end, int rankType)
    {
        m_AnniverRankType = rankType;
        Send(Wire.Numbers(start, end), ProtocolType.CS_ANNIVERSARY_TEAM_RANK);
    }

    public void OnRecieveTopList(int iMsgType, Stream kStream)
    {
        NetReciever.Deserialize(kStream, out m_kTopListData);
        if (m_kTopListData is not { } list)
        {
            return;
        }

        m_nRankType = list.topCsvID;
        if (list.changed)
        {
            var entry = Entry(m_nRankType);
            (entry.resetTime, entry.updateTime, entry.nMyRank) = (list.nextResetDate, list.updateDate, list.selfParam);
            entry.rankItems = [.. (list.topItems ?? []).Select(item => RowOf(m_nRankType, item))];
            HandOver(list);
        }

        ShowRankNotice();
        MessageHelper.Broadcast(MessageName.MN_Get_RankData, m_nRankType);
    }

    public void OnRecieveAnniverRankdata(int iMsgType, Stream kStream)
    {
        NetReciever.Deserialize(kStream, out AnniversaryTeamRank? list);
        if (list is null)
        {
            return;
        }

        var kind = m_AnniverRankType;
        var entry = Entry(kind);
        entry.nMyRank = list.nSelfRank;
        entry.rankItems = [.. (list.rank ?? []).Select(team => AnniversaryRow(kind, team)).OfType<TopListItem>()];
        MessageHelper.Broadcast(MessageName.MN_Get_RankData, kind);
    }

    private static TopListItem RowOf(int kind, SCTopItem item) => new()
    {
        eType = (ERankType)kind,
        rank = item.rank,
        playername = item.playername ?? "",
        maxZhanli = item.param2,
        head = item.avatarID,
        playerID = item.playerID,
        param1 = item.param1.ToString(CultureInfo.InvariantCulture),
        param2 = item.score.ToString(CultureInfo.InvariantCulture),
        guildName = item.guildName ?? "",
        rewardList = Instance().GetTopRewardData(kind, item.rank),
        serverId = item.serverID,
        avatarInfo = item.avatarInfo,
        kTeamPlayer = item.kTeamPlayer ?? [],
        recordTime = item.recordTime,
    };

    private static TopListItem? AnniversaryRow(int kind, GameEvent team) =>
        team.strparam is [var name, var score, ..]
        && team.uintparam is [var id, var server, var icon, var iconType, var frame, var power, var place, ..]
            ? new TopListItem
            {
                eType = (ERankType)kind,
                playername = name,
                param1 = score,
                playerID = (int)id,
                serverId = (int)server,
                maxZhanli = (int)power,
                rank = (int)place,
                avatarInfo =
                    new SelfAvatar { iAvatarIcon = (int)icon, iAvatarIconType = (int)iconType, iAvatarFrame = (int)frame },
                rewardList = Instance().GetTopRewardData(kind, (int)place),
            }
            : null;

    /// <summary>Some lists belong to other systems too.</summary>
    private static void HandOver(SCTopList list)
    {
        switch ((ERankType)list.topCsvID)
        {
            case ERT_Bandit:
                SYSBanditSystem.Instance().SetRankingListData(list);
                break;
            case ERT_TopArena_Last:
                SYSTopArenaSystem.Instance().SetRankingListData_Last(list);
                break;
            case ERT_TopArena:
                SYSTopArenaSystem.Instance().SetRankingListData(list);
                break;
            case ERT_KungfuDaily:
                SYSKungfuSystem.Instance().SetKungfuDailyTopListData(list);
                break;
        }
    }

    private TopListInfo Entry(int kind)
    {
        if (!m_TopList.TryGetValue(kind, out var entry))
        {
            m_TopList[kind] = entry = new TopListInfo { nRankType = kind };
        }

        return entry;
    }
}
