using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The battle array: merit turns into experience, now and then many times over,
/// and the experience into a bonus for all generals.
/// </summary>
internal static class BattleArrays
{
    // A bot has trained his array as far as his power lets one expect, and none below this.
    private const int FirstBotPower = 20_000;
    private const int PowerOfAPoint = 2;

    // What is drawn, in thousandths.
    private static readonly (int Multiple, int Chance)[] _luck =
        [(1, 780), (2, 120), (5, 55), (9, 25), (16, 10), (32, 5), (64, 2), (90, 1), (160, 1), (300, 1)];

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_BATTLEARRAY_QUERY, Send);
        routes.On(ProtocolType.CS_BATTLEARRAY_ENHANCE, Train);
        routes.AtLogin(LoginStep.Things, Send);
        routes.EachDay(Send);
        routes.Ranks(ERankType.ERT_BattleArray, (_, player) => Score(player));
    }

    /// <summary>The level of a player's array, and its place among the complete ones; 0 for none.</summary>
    public static (int Level, int Rank) Standing(Player player) =>
        (Level(player), player.Look<SCBattleArrayInfo>().battleArrayRank);

    /// <summary>What his place among the complete arrays is worth to a candidate.</summary>
    public static int Prestige(Player player) =>
        CSVBattleArrayTopList.Instance().GetItem(player.Look<SCBattleArrayInfo>().battleArrayRank)?.nPrestige ?? 0;

    private static void Send(Turn turn) => Tell(turn, 0, false);

    private static void Train(Turn turn)
    {
        Limits.Require(turn, ELimitIndex.LI_BattleArray);
        var before = Level(turn.Player);
        var row = CSVBattleArrayLevel.Instance().GetItem(before)!;
        var multiple = Draw(turn.Random);
        Assets.Pay(turn, ERewardType.RT_Zhangong, row.nCostZhangongQuan);
        Assets.Add(turn.Player, ERewardType.RG_NORMAL, (long)row.nBattleGrooveBase * multiple, ArmyShares.BattleArrayExperience);

        // The new experience has to be there when the window hears of the result.
        Assets.Send(turn);
        Tell(turn, multiple, Level(turn.Player) > before);
    }

    private static void Tell(Turn turn, int multiple, bool hasRisen)
    {
        var rank = Rank(turn);
        turn.Player.Part<SCBattleArrayInfo>().battleArrayRank = rank;
        turn.Send(ProtocolType.SC_BATTLEARRAY_INFO,
            new SCBattleArrayInfo { battleArrayRank = rank, enhanceMultiPower = multiple, levelChanged = hasRisen });
    }

    /// <summary>The place among those whose array is complete, if it brings a title; else 0.</summary>
    private static int Rank(Turn turn)
    {
        if (Level(turn.Player) < CSVBattleArrayLevel.Instance().m_kItems.Keys.Max())
        {
            return 0;
        }

        var (own, place) = (Score(turn.Player), 1);
        foreach (var player in turn.World.Players.All)
        {
            place += player != turn.Player && player.HasCharacter && Score(player) > own ? 1 : 0;
        }

        return CSVBattleArrayTopList.Instance().GetItem(place) is null ? 0 : place;
    }

    private static int Level(Player player) => CSVBattleArrayLevel.Instance().LevelOf(Experience(player));

    private static int Experience(Player player) => Assets.Held(player, ERewardType.RG_NORMAL, ArmyShares.BattleArrayExperience);

    private static int Score(Player player) =>
        player.IsBot ? Math.Max(0, Power.Of(player) - FirstBotPower) / PowerOfAPoint : Experience(player);

    private static int Draw(Random random)
    {
        var rest = random.Next(_luck.Sum(line => line.Chance));
        return _luck.First(line => (rest -= line.Chance) < 0).Multiple;
    }
}
