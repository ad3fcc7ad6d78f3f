using Shared;
using velmorprotocol;

namespace Server;

/// <summary>How a feature gives the things that it keeps, and how many more of one a player has room for.</summary>
internal sealed record Giver(Action<Turn, Reward> Give, Func<Player, int, int>? Room);

/// <summary>Gives things of any kind to a player, and tells the game what came.</summary>
internal static class Rewards
{
    /// <summary>The text that tells of a letter with what found no room.</summary>
    public const string Mailed = "Rewards_Mailed";

    private const int MostThingsByCommand = 20;
    private const int BagWasFull = 4;

    // An attachment is taken whole, so it must be small enough to find room.
    private const int MostInAnAttachment = 20;

    /// <summary>
    /// Up to these amounts a reward is a trifle: there is one every few minutes, and nobody wants to tap each of them away.
    /// </summary>
    private static readonly Dictionary<ERewardType, int> _trifles = new()
    {
        [ERewardType.RT_CardSoul] = 1000,
        [ERewardType.RT_Junling] = 20,
        [ERewardType.RT_Money] = 100,
    };

    private static readonly ERewardSourceType[] _shownByWindows =
    [
        ERewardSourceType.RST_TREASURE_LOTTERY, ERewardSourceType.RST_DIVINATION, ERewardSourceType.RST_PROMOTION,
        ERewardSourceType.RST_FALOTTERY, ERewardSourceType.RST_WorldHero,
    ];

    public static void Register(Routes routes) => routes.Command("give TYPE PARAMETER COUNT", GiveByCommand);

    /// <summary>The kind is more than a number.</summary>
    public static bool IsThing(World world, ERewardType kind) => world.Routes.Givers.ContainsKey(kind);

    /// <summary>The rewards among the cells of a table's row.</summary>
    public static List<Reward> Read(params string[] cells) =>
        [.. cells.Select(cell => Reward.TryParse(cell, out var reward) ? reward : default).Where(reward => reward.Count > 0)];

    /// <summary>Each thing once, with all that there is of it.</summary>
    public static List<Reward> Summed(IEnumerable<Reward> rewards) =>
        [.. rewards.GroupBy(static reward => (reward.Kind, reward.Parameter))
            .Select(static same => same.First() with { Count = same.Sum(static reward => reward.Count) })];

    public static List<stGoods> AsGoods(IEnumerable<Reward> rewards) =>
        [.. rewards.Select(reward =>
            new stGoods { goodType = (int)reward.Kind, count = reward.Count, param = [reward.Parameter, 0] })];

    /// <summary>Grants rewards; the source, by its row of CSVRewardSourceType, decides how the game shows them.</summary>
    public static void Grant(Turn turn, IReadOnlyList<Reward> rewards, ERewardSourceType source)
    {
        List<Reward> shown = [.. rewards.SelectMany(reward => InFact(turn, reward))];
        Give(turn, rewards);
        Show(turn, shown, source);
    }

    /// <summary>What comes of a reward: a portrait that is owned turns into what it is worth.</summary>
    private static List<Reward> InFact(Turn turn, Reward reward) =>
        reward.Kind == ERewardType.RT_Avatar && Avatars.WorthOf(turn.Player, reward.Parameter) is [_, ..] worth ? worth : [reward];

    /// <summary>Tells of what the player has got already: a trifle passes by in the small banner, the rest waits in a box.</summary>
    public static void Show(Turn turn, IReadOnlyList<Reward> rewards, ERewardSourceType source)
    {
        if (rewards is [var one] && one.Count <= _trifles.GetValueOrDefault(one.Kind) && HasBanner(source))
        {
            ShowOneOfMany(turn, one, source);
            return;
        }

        turn.Send(ProtocolType.SC_NORMAL_REWARD_INFO, new SCNormalRewardInfo
        {
            goods = AsGoods(rewards),
            nRewardSource = (int)source,
        });
    }

    /// <summary>
    /// For one of several that are asked for at once:
    /// the game gathers them in one box, if their source says nMerge.
    /// </summary>
    public static void GrantOneOfMany(Turn turn, Reward reward, ERewardSourceType source)
    {
        var shown = InFact(turn, reward);
        Give(turn, [reward]);
        shown.ForEach(one => ShowOneOfMany(turn, one, source));
    }

    private static void ShowOneOfMany(Turn turn, Reward one, ERewardSourceType source) =>
        turn.Event(EGameEvent.GE_AssetAddInfo, (int)one.Kind, one.Parameter, one.Count, (int)source);

    // The game gathers the others, or hands them on to a window that shows them in its own way.
    private static bool HasBanner(ERewardSourceType source) => !_shownByWindows.Contains(source)
        && CSVRewardSourceType.Instance().m_kItems.Values.Any(row =>
            row.nRewardSourceType == (int)source && row is { nMerge: 0, nNoticeType: 0 });

    /// <summary>Gives rewards that the game shows in a way of its own. It never refuses: what finds no room is mailed.</summary>
    public static void Give(Turn turn, IReadOnlyList<Reward> rewards)
    {
        var rest = new List<Reward>();
        foreach (var reward in rewards)
        {
            var fitting = Math.Min(reward.Count, Room(turn, reward));
            if (fitting > 0)
            {
                Put(turn, reward with { Count = fitting });
            }

            for (var left = reward.Count - fitting; left > 0; left -= MostInAnAttachment)
            {
                rest.Add(reward with { Count = Math.Min(left, MostInAnAttachment) });
            }
        }

        Assets.Send(turn);
        if (rest.Count > 0)
        {
            Mails.Send(turn, BagWasFull, rest);
            turn.Event(EGameEvent.GE_PopMessageBox, [], [Mailed]);
        }
    }

    /// <summary>Refuses the request unless all of it fits: for what a player buys or fetches, and can as well do later.</summary>
    public static void RequireRoom(Turn turn, IReadOnlyList<Reward> rewards) =>
        Refusal.Unless(HasRoom(turn, rewards), Refusal.NoRoom);

    public static bool HasRoom(Turn turn, IReadOnlyList<Reward> rewards) => rewards.All(reward =>
        rewards.Where(other => other.Kind == reward.Kind && Room(turn, other) == Room(turn, reward))
            .Sum(other => (long)other.Count) <= Room(turn, reward));

    /// <summary>Makes a giver of something that gives one thing by its id.</summary>
    public static Action<Turn, Reward> OneByOne(Action<Turn, int> give) => (turn, reward) =>
    {
        for (var i = 0; i < reward.Count; i++)
        {
            give(turn, reward.Parameter);
        }
    };

    private static int Room(Turn turn, Reward reward) => turn.World.Routes.Givers.TryGetValue(reward.Kind, out var giver)
        ? Math.Max(0, giver.Room?.Invoke(turn.Player, reward.Parameter) ?? int.MaxValue)
        : int.MaxValue;

    private static void Put(Turn turn, Reward reward)
    {
        if (turn.World.Routes.Givers.TryGetValue(reward.Kind, out var giver))
        {
            giver.Give(turn, reward);
        }
        else
        {
            Assets.Add(turn.Player, reward.Kind, reward.Count, reward.Parameter);
            Assets.SendApart(turn, reward.Kind, reward.Parameter);
        }

        turn.Did(DeedKind.Got, (int)reward.Kind, reward.Count);
    }

    private static void GiveByCommand(Turn turn, Words words)
    {
        var kind = (ERewardType)words.Number(0);
        var most = kind is ERewardType.RT_Card or ERewardType.RT_Weapon or ERewardType.RT_Rune or ERewardType.RT_Avatar
            ? MostThingsByCommand
            : int.MaxValue;
        Grant(turn, Enum.IsDefined(kind) ? [new Reward(kind, words.Number(1), words.Number(2, most))] : throw words.Wrong(),
            ERewardSourceType.RST_Normal);
    }
}
