using System.Diagnostics;
using Server;
using Shared;

namespace Benchmarks;

/// <summary>What the server's own fights cost, and making up for the time in which nobody looked at a mode.</summary>
internal static class ServerModes
{
    private const int Battles = 100;

    public static void Run()
    {
        using var host = new Host(new ServerOptions { GamePort = 0, WebPort = 0, Seed = 1, Log = _ => { } });
        var war = new Skirmish();
        host.World.Ask(turn => turn.World.Clock.Skip(war.CalendarOf(turn.World).Next(0, turn.Now)!.Value - turn.Now));
        host.World.Ask(turn => war.Act(turn.For(turn.World.Players.All.Last())));

        // The worst case: nearly all of the old cycle and of the new one.
        host.World.Ask(turn => turn.World.Clock.Skip((366L * ServerClock.SecondsADay) - 10));
        var watch = Stopwatch.StartNew();
        host.World.Ask(turn => war.Advance(turn));
        Measure.Print($"a year of a mode, {war.Decisions} decisions", watch.Elapsed.TotalMilliseconds, 200, "ms");

        var times = new List<double>();
        for (var battle = 0; battle <= Battles; battle++)
        {
            watch.Restart();
            host.World.Ask(turn =>
            {
                var armies = Bots.Near(turn.World, 1000 * (battle + 1), 2)
                    .ConvertAll(bot => Armies.Of(turn.World, bot, EBattleType.EBT_Arena_PVP));
                Fights.Run(turn, Fights.Set(turn, EBattleType.EBT_Arena_PVP, armies[0], armies[1]));
            });
            times.Add(watch.Elapsed.TotalMilliseconds);
        }

        Console.WriteLine($"  {"the first fight, with loading the rules",-40} {times[0],10:N1} ms");
        Console.WriteLine($"  {"armies, fight and record, on average",-40} {times.Skip(1).Average(),10:N1} ms");

        host.World.Ask(turn => CountryWar.Mode.Act(turn.For(turn.World.Players.All.Last())));
        host.World.Ask(turn => turn.World.Clock.Skip(ServerClock.SecondsAnHour));
        watch.Restart();
        host.World.Ask(turn => CountryWar.Mode.Advance(turn.For(turn.World.Players.All.Last())));
        Measure.Print("a season of the country war unseen", watch.Elapsed.TotalMilliseconds, 200, "ms");

        // Somebody looks for the first time as the hour ends, and all its matches are fought at once.
        var arena = GlobalArenaSeason.Instance;
        host.World.Ask(turn => turn.World.Clock.Skip(arena.CalendarOf(turn.World).Next(0, turn.Now)!.Value - turn.Now - 10));
        var (fought, processor) = (0, Environment.CpuUsage.TotalTime);
        watch.Restart();
        host.World.Ask(turn => fought = arena.Advance(turn).state.divisions.Sum(static division =>
            division.matches.Sum(static match => match.rounds.Count)));
        var time = watch.Elapsed.TotalMilliseconds;
        processor = Environment.CpuUsage.TotalTime - processor;
        Measure.Print($"a whole grand arena, {fought} fights", time, 200, "ms",
            $"({processor.TotalMilliseconds:N0} ms of processors)");
        TheCup(host);
        TheKungfuRooms(host);
    }

    // A whole state of the mode goes out with every answer; the day's list is asked for once a minute.
    private static void TheKungfuRooms(Host host)
    {
        var bots = new List<Player>();
        host.World.Ask(turn => bots = Bots.Near(turn.World, Battles, 1));
        var theme = new CSVKungfuTheme.Item();
        host.World.Ask(_ => theme = CSVKungfuTheme.Instance().m_kItems.Values.First());
        Measure.Time("a kungfu state", 10, () => host.World.Ask(turn => KungfuRuns.Send(turn.For(bots[0]))));
        Measure.Time("an army of lent generals", 10, () => host.World.Ask(turn =>
            KungfuArmies.Of(turn.World, bots[0], CSVKungfuRobot.Instance().m_kItems.Values.First(), theme)));
    }

    // The same for the world cup's finals, and then what a screen of theirs asks for.
    private static void TheCup(Host host)
    {
        foreach (var which in new[] { "first", "next" })
        {
            host.World.Ask(static turn =>
                turn.World.Clock.Skip(Cup.Instance.CalendarOf(turn.World)
                    .Next((int)ECompetitorStage.ECOMP_STAGE_SHOW - 1, turn.Now)!.Value - turn.Now));
            var (fought, watch) = (0, Stopwatch.StartNew());
            host.World.Ask(turn => fought = Cup.Instance.Advance(turn).state.finals.challenges.Count);
            Measure.Print($"a whole world cup, the {which}, {fought} fights", watch.Elapsed.TotalMilliseconds, 200, "ms");
        }

        Measure.Time("the cup's teams by web", 10,
            () => host.World.Ask(static turn => CupTeamAddress.Answer(turn, new() { ["m"] = "GETTEAMINFO" })));
    }

    private sealed class Scores
    {
        public Dictionary<int, int> wins = [];
    }

    /// <summary>As busy as a war's map: forty bots, each of which decides something every five to ten seconds.</summary>
    private sealed class Skirmish() : Mode<Scores>("skirmish", "war")
    {
        private const int Fighters = 40;

        public int Decisions { get; private set; }

        public override Calendar CalendarOf(World world) => Calendar.Every(ServerClock.SecondsAnHour);

        protected override void Begin(Turn turn, Cycle<Scores> cycle, Scores? last) =>
            Bots.Near(turn.World, 20_000, Fighters).ForEach(bot => cycle.Later(turn, 5, "decide", bot.Id, Power.Of(bot)));

        protected override void OnTimer(Turn turn, Cycle<Scores> cycle, Due due)
        {
            var (chance, bot) = (cycle.Chance(), due.Numbers[0]);
            cycle.state.wins[bot] = cycle.state.wins.GetValueOrDefault(bot)
                + (Fights.Odds(chance, due.Numbers[1], 20_000) ? 1 : 0);
            cycle.Later(turn, chance.Next(5, 11), due.Name, due.Numbers);
            Decisions++;
        }
    }
}
