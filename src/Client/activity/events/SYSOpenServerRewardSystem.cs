using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The goals of a server's first weeks: who has reached them first, and the reward that this earned everybody.</summary>
public partial class SYSOpenServerRewardSystem : Singleton<SYSOpenServerRewardSystem>
{
    private static readonly int[] _rankings =
        [(int)ERankType.ERT_OpenServerOccupation, (int)ERankType.ERT_OpenServerPower, (int)ERankType.ERT_OpenServerStage];

    /// <summary>The goals of each ranking.</summary>
    private readonly Dictionary<int, OpenServerRewardInfo> m_RewardData = [];

    public void Init()
    {
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_TOPLIST_SHOW_REWARD, OnRecGoals);
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_TOPLIST_REWARD, OnRecClaim);
    }

    public void RequestOpenServerRewards() =>
        Array.ForEach(_rankings, static kind => Send(Wire.Numbers(kind), ProtocolType.CS_TOPLIST_SHOW_REWARD));

    public void ForceRefreshRewardInfo()
    {
        ClearData();
        RequestOpenServerRewards();
    }

    public void RequestClaimReward(int nTopType, int nRewardId) =>
        Send(Wire.Numbers(nTopType, nRewardId), ProtocolType.CS_TOPLIST_REWARD);

    public void ClearData() => m_RewardData.Clear();

    public OpenServerRewardInfo? GetRewardInfo(int nTopType) => m_RewardData.GetValueOrDefault(nTopType);

    public OpenServerRewardItem? GetRewardItem(int nTopType, int nRewardId) =>
        GetRewardInfo(nTopType)?.rewardItems.Find(item => item.rewardId == nRewardId);

    public bool CanClaimReward(int nTopType, int nRewardId) =>
        GetRewardItem(nTopType, nRewardId) is { isAchieved: true, isClaimed: false };

    public bool HasClaimableRewards() => m_RewardData.Values.Any(HasClaimable);

    public bool HasClaimableRewardsForTopType(int nTopType) => GetRewardInfo(nTopType) is { } info && HasClaimable(info);

    public int GetResetTime(int nTopType) => GetRewardInfo(nTopType)?.resetTime ?? 0;

    public int GetUpdateTime(int nTopType) => GetRewardInfo(nTopType)?.updateTime ?? 0;

    /// <summary>The first goal that the player himself was the first to reach, or -1.</summary>
    public int GetMyRank(int nTopType) =>
        GetRewardInfo(nTopType)?.rewardItems.Find(static item => item.playerId == PlayerData.Instance().GetPlayerID())?.rewardId
        ?? -1;

    public void UpdateRewardClaimStatus(int nRewardId, bool bClaimed) =>
        m_RewardData.Values.SelectMany(static info => info.rewardItems).FirstOrDefault(item => item.rewardId == nRewardId)
            ?.isClaimed = bClaimed;

    /// <summary>The goals as the table has them, reached by nobody.</summary>
    public List<OpenServerRewardItem> GetRewardItemsByTopType(int nTopType) =>
    [
        .. CSVTopListFistReward.Instance().m_kItems.Values.Where(row => row.nToptype == nTopType)
            .Select(row => new OpenServerRewardItem { rewardId = row.id, gear = row.nGear, rewards = RewardsOf(row) }),
    ];

    public string GetRankName(int nTopType) => CSVTopList.Instance().GetItem(nTopType)?.strName ?? "";

    public string GetRankDesc(int nTopType) => CSVTopList.Instance().GetItem(nTopType)?.strDesc ?? ConstString.Lan("UnReset");

    private static bool HasClaimable(OpenServerRewardInfo info) => info.rewardItems.Exists(static item => item.intparam == 1);

    /// <summary>If a reply names no ranking, its first known goal does: those of ranking 4 are 1401 to 1414, and so on.</summary>
    private static int KeyOf(SCTopListReward reply)
    {
        var first = reply.toptype != 0 ? 0 : reply.topRewardItems?.Find(static item => item.csvid >= 1)?.csvid ?? 0;
        return reply.toptype != 0 ? reply.toptype : first switch
        {
            >= 1401 and <= 1414 => (int)ERankType.ERT_OpenServerOccupation,
            >= 1501 and <= 1514 => (int)ERankType.ERT_OpenServerPower,
            >= 1601 and <= 1614 => (int)ERankType.ERT_OpenServerStage,
            _ => 0,
        };
    }

    private void OnRecGoals(int iMsgType, Stream kStream)
    {
        if (Wire.Read<SCTopListReward>(kStream) is not { } reply)
        {
            return;
        }

        var key = KeyOf(reply);
        if (!m_RewardData.TryGetValue(key, out var info))
        {
            m_RewardData[key] = info = new OpenServerRewardInfo();
        }

        (info.activityId, info.updateTime, info.resetTime) = (key, reply.endtime, reply.endtime);
        info.rewardItems.Clear();
        info.rewardItems.AddRange((reply.topRewardItems ?? []).Select(item =>
            new OpenServerRewardItem(item) { rewards = RewardsOf(item.csvid, key, item.gear) }));
        MessageHelper.Broadcast(MessageName.MN_OpenServerRewardData, key);
    }

    private void OnRecClaim(int iMsgType, Stream kStream)
    {
        if (kStream.Length == 0 || Wire.Read<SCTopListReward>(kStream) is not { changed: true } reply)
        {
            return;
        }

        var hub = SYSInfoSystem.Instance();
        var rewards = (reply.topRewardItems ?? []).SelectMany(item => RewardsOf(item.csvid, reply.toptype, item.gear));
        hub.ShowRewardBoxInfo(
            [.. rewards.Select(reward => hub.SetNewResData((ERewardType)reward.itemType, reward.param1, 0, reward.amount))],
            ConstString.Lan("OpenServer_Reward"), false, false);
        RequestOpenServerRewards();
    }

    /// <summary>What the server has said about a ranking.</summary>
    public class OpenServerRewardInfo
    {
        /// <summary>The ranking.</summary>
        public int activityId;
        public int updateTime;

        /// <summary>When the ranking ends.</summary>
        public int resetTime;
        public List<OpenServerRewardItem> rewardItems = [];
    }

    /// <summary>A goal, who has reached it first, and what the player has of it.</summary>
    public class OpenServerRewardItem
    {
        public int rewardId;
        public int gear;
        public string playerName = "";

        /// <summary>0 while nobody has reached it.</summary>
        public int playerId;
        public int avatarId;
        public int head;
        public SelfAvatar avatarInfo = new();

        /// <summary>1 can be claimed, 2 was claimed.</summary>
        public int intparam;
        public bool isAchieved;
        public bool isClaimed;
        public bool hasPlayerInfo;
        public List<RewardItem> rewards = [];
        public uint achieveTime;
        public int serverId;

        public OpenServerRewardItem()
        {
        }

        public OpenServerRewardItem(SCTopRewardItem item)
        {
            (rewardId, gear) = (item.csvid, item.gear);
            (playerId, playerName, avatarId, avatarInfo) =
                (item.tplayer, item.playername ?? "", item.avatarID, item.avatarInfo ?? new SelfAvatar());
            head = avatarInfo.iAvatarIcon >= 1 ? avatarInfo.iAvatarIcon : avatarId;
            intparam = item.intparam;
            (isAchieved, isClaimed, hasPlayerInfo) = (intparam is 1 or 2, intparam == 2, playerId > 0);
        }
    }

    public class RewardItem
    {
        public int itemType;
        public int amount;
        public int param1;
        public string iconPath = "";
    }

    /// <summary>A ranking's reward in words.</summary>
    public class OpenServerRewardData
    {
        public string rewardType = "";
        public List<RewardItem> rewards = [];
        public bool isAchieved;
        public string description = "";
    }
}
