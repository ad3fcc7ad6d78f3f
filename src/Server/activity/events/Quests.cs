using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What the tasks of CSVPlayerReturnQuest ask for. CSVComConditionDesc words them by the same numbers.</summary>
internal enum QuestKind
{
    DayHere = 201,
    BattlesWon = 202,
    GeneralsRecruited = 203,
    LevelsTrained = 204,
    SoulsSpent = 205,
    GoodsBought = 206,
    FriendsGifted = 207,
    CampaignLevel = 208,
    Power = 209,
}

/// <summary>Tasks that welcome new and returning players: counting deeds for them, and their rewards.</summary>
internal static class Quests
{
    private static readonly Dictionary<QuestKind, Func<Deed, bool>> _deeds = new()
    {
        [QuestKind.DayHere] = static deed => deed.Kind == DeedKind.Came,
        [QuestKind.BattlesWon] = static deed => deed.Kind == DeedKind.Won,
        [QuestKind.GeneralsRecruited] = static deed => deed.Kind == DeedKind.Drew,
        [QuestKind.LevelsTrained] = static deed => deed is { Kind: DeedKind.Raised, What: (int)ERewardType.RT_Card },
        [QuestKind.SoulsSpent] = static deed => deed is { Kind: DeedKind.Paid, What: (int)ERewardType.RT_CardSoul },
        [QuestKind.GoodsBought] = static deed => deed.Kind == DeedKind.Bought,
        [QuestKind.FriendsGifted] = static deed => deed.Kind == DeedKind.Gave,
    };

    public static IEnumerable<CSVPlayerReturnQuest.Item> Of(EWelcomeTask kind) =>
        CSVPlayerReturnQuest.Instance().m_kItems.Values.Where(quest => quest.nActivityType == (int)kind);

    /// <summary>Counts a deed for those tasks whose day has come.</summary>
    public static void Count(List<PlayerReturnItem> progress, Deed deed, int day)
    {
        foreach (var item in progress)
        {
            if (RowOf(item) is { } quest && quest.nBeginDay <= day
                && _deeds.TryGetValue((QuestKind)quest.nQuestType, out var counts) && counts(deed))
            {
                item.count = (int)Math.Min(int.MaxValue, item.count + deed.Count);
            }
        }
    }

    public static int Done(List<PlayerReturnItem> progress) => progress.Count(IsDone);

    /// <summary>Notes what a player has rather than does, for those tasks whose day has come.</summary>
    public static void LookUp(Player player, List<PlayerReturnItem> progress, int day)
    {
        foreach (var item in progress.Where(item => RowOf(item)?.nBeginDay <= day))
        {
            item.count = (QuestKind?)RowOf(item)?.nQuestType switch
            {
                QuestKind.CampaignLevel =>
                    Math.Max(item.count, player.Look<SCDataLevels>().normalstars?.FindLastIndex(static stars => stars > 0) ?? 0),
                QuestKind.Power => Math.Max(item.count, Power.Of(player)),
                _ => item.count,
            };
        }
    }

    /// <summary>The first day began before there was a character to count it for.</summary>
    public static void SetDays(List<PlayerReturnItem> progress, int days) =>
        progress.FindAll(static item => RowOf(item)?.nQuestType == (int)QuestKind.DayHere).ForEach(item => item.count = days);

    /// <summary>A list has a line for every row, also for those that an update has brought.</summary>
    public static void Complete(List<PlayerReturnItem> progress, IEnumerable<CSVPlayerReturnQuest.Item> quests) =>
        progress.AddRange(quests.Where(quest => !progress.Exists(item => item.csvID == quest.id))
            .Select(static quest => new PlayerReturnItem { csvID = quest.id }).ToList());

    public static void Claim(Turn turn, List<PlayerReturnItem> progress, int id, int day, ERewardSourceType source)
    {
        var item = progress.Find(item => item.csvID == id);
        Refusal.Unless(item is not null && RowOf(item) is not null, Refusal.Malformed);
        Refusal.Unless(!item.rewarded, Refusal.AlreadyDone);
        Refusal.Unless(IsDone(item) && RowOf(item)!.nBeginDay <= day, Refusal.NotEarned);
        item.rewarded = true;
        Rewards.Grant(turn, RewardsOf(item), source);
    }

    /// <summary>Sends what was earned and not fetched, once.</summary>
    public static void Mail(Turn turn, IEnumerable<PlayerReturnItem> progress, int letter)
    {
        var owed = progress.Where(static item => IsDone(item) && !item.rewarded).ToList();
        owed.ForEach(static item => item.rewarded = true);
        if (owed.Count > 0)
        {
            Mails.Send(turn, letter, owed.SelectMany(RewardsOf));
        }
    }

    private static CSVPlayerReturnQuest.Item? RowOf(PlayerReturnItem item) => CSVPlayerReturnQuest.Instance().GetItem(item.csvID);

    private static bool IsDone(PlayerReturnItem item) => RowOf(item) is { } quest && item.count >= quest.nNeedCount;

    private static List<Reward> RewardsOf(PlayerReturnItem item) =>
        RowOf(item) is { } quest ? Rewards.Read(quest.nReward1, quest.nReward2, quest.nReward3) : [];
}
