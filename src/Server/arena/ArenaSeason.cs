using Shared;
using velmorprotocol;
using Calendar = Shared.Calendar;

namespace Server;

/// <summary>What a season hands on to the next: how the humans stood at its end.</summary>
internal sealed class ArenaSeasonState
{
    public Dictionary<int, int> standings = [];

    public Dictionary<int, int> standingsBefore = [];
}

/// <summary>
/// The arena's weeks, counted from the world's first day. Bots don't fight each other: how one stands follows from his power
/// and the day, so a season without humans costs nothing.
/// </summary>
internal sealed class ArenaSeason() : Mode<ArenaSeasonState>("arena", "season")
{
    private const int Listed = 100;
    private const int ByPlace = 1;
    private const int ByLevel = 2;

    // Letters: for bronze, silver and gold; and for the places of CSVArenaSeasonReward.
    private const int LevelLetter = 11;
    private const int LevelsATier = 5;
    private const int PlaceLetter = 21;

    // A bot begins the week with this share of the height that his power takes him to.
    private const double FirstDaysShare = 0.6;
    private const double HighestPower = 100_000;
    private const int PointsADay = 17;

    public override Calendar CalendarOf(World world) =>
        Calendar.Every(ArenaRules.SecondsASeason, ServerClock.Days(world).StartOf(0));

    /// <summary>As players count the seasons; 0 stands for none.</summary>
    public static int IdOf(Cycle<ArenaSeasonState> cycle) => 1 + (int)cycle.number!.Value;

    public ArenaTotalRank Ranking(Turn turn, Cycle<ArenaSeasonState> cycle) =>
        Ranking(turn, Standings(turn.World, cycle.number!.Value, turn.Now, HumansNow(turn.World, IdOf(cycle))), CalendarOf(turn.World).StartOf(cycle.number.Value + 1));

    /// <summary>How the season before ended. There always was one: in a new world only the bots took part.</summary>
    public ArenaTotalRank LastRanking(Turn turn, Cycle<ArenaSeasonState> cycle)
    {
        var end = CalendarOf(turn.World).StartOf(cycle.number!.Value);
        return Ranking(turn, Standings(turn.World, cycle.number.Value - 1, end - 1, cycle.state.standingsBefore), end);
    }

    public int StandingOf(World world, Player bot)
    {
        var period = CalendarOf(world).At(world.Now);
        return StandingOf(world, bot, period.Cycle, period.Start, world.Now);
    }

    protected override void Begin(Turn turn, Cycle<ArenaSeasonState> cycle, ArenaSeasonState? last) =>
        cycle.state.standingsBefore = last?.standings ?? [];

    protected override void Finish(Turn turn, Cycle<ArenaSeasonState> cycle)
    {
        cycle.state.standings = HumansNow(turn.World, IdOf(cycle));
        var places = Standings(turn.World, cycle.number!.Value, turn.Now, cycle.state.standings).ConvertAll(row => row.Player.Id);
        var rewards = CSVArenaSeasonReward.Instance().m_kItems.Values;
        foreach (var player in cycle.players.Select(turn.World.Players.Find).OfType<Player>())
        {
            var (own, level) = (turn.For(player), player.Look<ArenaAsset>().iArenaLevel);
            if (rewards.FirstOrDefault(row => row.nLevelType == ByLevel && row.nLevelParam == level) is { } ofLevel)
            {
                Mails.Send(own, LevelLetter + ((level - 1) / LevelsATier), Rewards.Read(ofLevel.strNormalReward, ofLevel.strStoneReward));
            }

            var place = 1 + places.IndexOf(player.Id);
            var ofPlace = rewards.Where(row => row.nLevelType == ByPlace).Index().FirstOrDefault(row => place > 0 && place <= row.Item.nLevelParam);
            if (ofPlace.Item is { } row)
            {
                Mails.Send(own, PlaceLetter + ofPlace.Index, Rewards.Read(row.strNormalReward, row.strStoneReward));
            }
        }
    }

    private static Dictionary<int, int> HumansNow(World world, int season) => world.Players.All
        .Where(player => !player.IsBot && player.Look<ArenaAsset>().iCurSeasonID == season)
        .ToDictionary(player => player.Id, player => ArenaRules.Standing(player.Look<ArenaAsset>().iArenaLevel, player.Look<ArenaAsset>().iArenaPoint));

    private static ArenaTotalRank Ranking(Turn turn, List<(Player Player, int Standing)> standings, long closes) => new()
    {
        kTotalRank = [.. standings.Take(Listed).Select(row => new ArenaTotalRankData
        {
            iZhanli = Power.Of(row.Player),
            iTotalValue = row.Standing,
            strName = row.Player.Face.playername,
            guildName = Guilds.NameFor(turn.World, row.Player),
            playerID = row.Player.Id,
            avatarID = row.Player.Face.avatarmodel,
            avatarInfo = row.Player.Face.avatarInfo,
        })],
        iMyRank = 1 + standings.FindIndex(row => row.Player == turn.Player),
        iCloseTime = (uint)closes,
    };

    // Best first.
    private List<(Player Player, int Standing)> Standings(World world, long season, long time, Dictionary<int, int> humans)
    {
        var start = CalendarOf(world).StartOf(season);
        return
        [
            .. world.Players.Bots.Select(bot => (Player: bot, Standing: StandingOf(world, bot, season, start, time)))
                .Concat(humans.Select(own => (Player: world.Players.Find(own.Key)!, Standing: own.Value)).Where(own => own.Player is not null))
                .OrderByDescending(row => row.Standing).ThenByDescending(row => Power.Of(row.Player)),
        ];
    }

    private static int StandingOf(World world, Player bot, long season, long start, long time)
    {
        var levels = CSVArenaLevel.Instance().m_kItems;
        var days = (time - start) / ServerClock.SecondsADay;
        var week = (double)(time - start) / ArenaRules.SecondsASeason;
        var height = Math.Log(1 + (Power.Of(bot) / 300.0)) / Math.Log(1 + (HighestPower / 300)) * double.Lerp(FirstDaysShare, 1, week);
        var level = Math.Clamp(1 + (int)(height * levels.Count), 1, levels.Count);
        var luck = (ServerClock.SeedOf(world, $"arena {bot.Id}", season) & int.MaxValue) % 100;
        var points = luck + (int)(PointsADay * days);
        return ArenaRules.Standing(level, levels.GetValueOrDefault(level)?.nAdvNeedPoint is > 0 and var most ? points % most : points);
    }
}
