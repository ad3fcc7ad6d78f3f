using Shared;
using velmorprotocol;
using Calendar = Shared.Calendar;

namespace Server;

/// <summary>What a season hands on to the next: how the humans stood at its end.</summary>
internal sealed class LadderState
{
    public Dictionary<int, int> standings = [];

    public Dictionary<int, int> standingsBefore = [];
}

/// <summary>
/// Seasons of a ranking, counted from the world's first day. Bots don't fight each other: how one stands follows from his power
/// and the day, so a season without humans costs nothing.
/// </summary>
internal abstract class LadderSeason(string name) : Mode<LadderState>(name, "season")
{
    /// <summary>How many players are listed.</summary>
    public const int Listed = 100;

    private const double HighestPower = 100_000;

    /// <summary>As players count the seasons; 0 stands for none.</summary>
    public static int IdOf(Cycle<LadderState> cycle) => 1 + (int)cycle.number!.Value;

    public override Calendar CalendarOf(World world) =>
        Calendar.Every(DaysOf(world) * ServerClock.SecondsADay, ServerClock.Days(world).StartOf(0));

    /// <summary>Everybody, best first.</summary>
    public List<(Player Player, int Standing)> Standings(Turn turn)
    {
        var cycle = Advance(turn);
        return Standings(turn.World, cycle.number!.Value, turn.Now, HumansIn(turn.World, IdOf(cycle)));
    }

    /// <summary>How the season before ended. There always was one: in a new world only the bots took part.</summary>
    public List<(Player Player, int Standing)> LastStandings(Turn turn)
    {
        var cycle = Advance(turn);
        return Standings(turn.World, cycle.number!.Value - 1, EndOf(turn.World, cycle.number.Value - 1),
            cycle.state.standingsBefore);
    }

    public int StandingOf(World world, Player bot)
    {
        var period = CalendarOf(world).At(world.Now);
        return StandingOf(world, bot, period.Cycle, period.Start, world.Now);
    }

    /// <summary>How far up a power leads: 0 for none, 1 for the strongest bot.</summary>
    protected static double HeightOf(Player bot) => Math.Log(1 + (Power.Of(bot) / 300.0)) / Math.Log(1 + (HighestPower / 300));

    protected abstract int DaysOf(World world);

    /// <summary>Where a human stands; null for one who didn't take part in the season.</summary>
    protected abstract int? StandingIn(Player player, int season);

    /// <param name="luck">Up to 99, and the same for the whole season.</param>
    /// <param name="share">Of the season that has passed.</param>
    protected abstract int StandingOf(Player bot, int luck, long day, double share);

    /// <summary>Pays somebody who took part.</summary>
    /// <param name="place">From 1 on.</param>
    protected abstract void Pay(Turn own, int place);

    protected override void Begin(Turn turn, Cycle<LadderState> cycle, LadderState? last) =>
        cycle.state.standingsBefore = last?.standings ?? [];

    protected override void Finish(Turn turn, Cycle<LadderState> cycle)
    {
        cycle.state.standings = HumansIn(turn.World, IdOf(cycle));
        var standings = Standings(turn.World, cycle.number!.Value, Math.Min(turn.Now, EndOf(turn.World, cycle.number.Value)),
            cycle.state.standings);
        foreach (var player in cycle.players.Select(turn.World.Players.Find).OfType<Player>())
        {
            Pay(turn, cycle, player.Id, () =>
            {
                Pay(turn.For(player), 1 + standings.FindIndex(row => row.Player == player));
            });
        }
    }

    // Its last second.
    private long EndOf(World world, long season) => CalendarOf(world).StartOf(season + 1) - 1;

    private Dictionary<int, int> HumansIn(World world, int season) => world.Players.All
        .Where(static player => !player.IsBot && Reserved.Competes(player)).Select(player => (player.Id, Standing: StandingIn(player, season)))
        .Where(static row => row.Standing is not null).ToDictionary(static row => row.Id, static row => row.Standing!.Value);

    private List<(Player Player, int Standing)> Standings(World world, long season, long time, Dictionary<int, int> humans)
    {
        var start = CalendarOf(world).StartOf(season);
        return
        [
            .. world.Players.Bots.Select(bot => (Player: bot, Standing: StandingOf(world, bot, season, start, time)))
                .Concat(humans.Select(own => (Player: world.Players.Find(own.Key)!, Standing: own.Value))
                    .Where(static own => own.Player is not null))
                .OrderByDescending(static row => row.Standing).ThenByDescending(static row => Power.Of(row.Player)),
        ];
    }

    private int StandingOf(World world, Player bot, long season, long start, long time)
    {
        var luck = (ServerClock.SeedOf(world, $"{Name} {bot.Id}", season) & int.MaxValue) % 100;
        var length = CalendarOf(world).Length;
        return StandingOf(bot, luck, (time - start) / ServerClock.SecondsADay, Math.Clamp((double)(time - start) / length, 0, 1));
    }
}
