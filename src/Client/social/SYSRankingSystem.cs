/*
 * Defines the shape of a ranking and its rows, and answers ranking queries with fixed values. The
 * login start time is its one piece of working state: SetLoginStartTime stores it and GetStartTime
 * returns it unchanged. Requests for new data go to Unfinished.Request.
 */
using Shared;

namespace Client;

/// <summary>The rankings.</summary>
public class SYSRankingSystem : Singleton<SYSRankingSystem>
{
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
        public velmorprotocol.SelfAvatar? avatarInfo;
        public List<velmorprotocol.GlobalPlayer> kTeamPlayer = [];
    }

    /// <summary>A ranking as the server sent it last.</summary>
    public class TopListInfo
    {
        public int nRankType;
        public int updateTime;
        public int resetTime;
        public int nMyRank;
        /// <summary>
        /// May be null, unlike a row's kTeamPlayer, which starts as an empty list.
        /// </summary>
        public List<TopListItem>? rankItems;
    }

    public ulong m_nLoginStartTime;

    public void Init()
    {
    }

    public void Update()
    {
    }

    public ulong GetStartTime() => m_nLoginStartTime;
    public void SetLoginStartTime(ulong nTime) => m_nLoginStartTime = nTime;
    /// <summary>
    /// Null for each type, so a caller has to cope without a ranking.
    /// </summary>
    public TopListInfo? GetTopListInfo(int nRankType) => null;
    public int GetUpdateTime(int nRankType) => 0;
    public int GetResetTime(int nRankType) => 0;
    /// <summary>
    /// Differs from GetRankByID, which answers 0; don't test both with the same comparison.
    /// </summary>
    public int GetMyRank(int nRankType) => -1;
    public int GetRankIdByActivity(int activityID) => 0;
    public void RequestUpdate(int nRankType) => Unfinished.Request();
    public string GetRankDesc(int nType) => "";
    public string GetRankName(int nType) => "";

    public int GetRankByID(int nRankType, int nPlayerID) => 0;
    /// <summary>
    /// An empty list can be iterated at once, whereas GetRankItems and GetRewardListByMailIdNew
    /// return null and need a check.
    /// </summary>
    public List<string> GetRankTitle(int nRankType) => [];
    public void RequestAnniverRankData(int nFirst, int nLast, int nRankType) => Unfinished.Request();
    public List<ResData>? GetRewardListByMailIdNew(int nRewardMailId) => null;
    public List<TopListItem>? GetRankItems(int nRankType) => null;
}
