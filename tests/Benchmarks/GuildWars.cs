using Server;
using Shared;

namespace Benchmarks;

/// <summary>What a war between guilds costs the server while somebody fights in it, and while nobody does.</summary>
internal static class GuildWars
{
    private const int Limit = 1;
    private const int Warming = 60;
    private const int SecondsAnOrder = 5;

    public static void Run()
    {
        var clock = new SteppedClock();
        using var host = new Host(new ServerOptions { GamePort = 0, WebPort = 0, Seed = 1, Log = _ => { }, Clock = clock });
        var mode = GuildWar.Mode;
        host.World.Ask(turn => turn.World.Clock.Skip(
            mode.CalendarOf(turn.World).Next((int)guild_war_stage.STAGE_ROUND_DEPLOY, turn.Now)!.Value - turn.Now));
        Console.WriteLine($"  {"a second without anybody on the map",-40} {Seconds(host, clock, 300, _ => { }):N3} ms");

        // The member who looks on fights too, whenever his rest is over.
        var second = 0;
        var times = Seconds(host, clock, 780, turn =>
        {
            if (second++ % SecondsAnOrder != 0)
            {
                return;
            }

            var player = turn.World.Players.All.First(static player => !player.IsBot && player.HasCharacter);
            var own = turn.For(player);
            var map = GuildWarOrders.MapOf(mode.Act(own).state, Guilds.Of(turn.World, player)!.id)!;
            var field = new WarField(own, map, GuildVoice.Instance);
            field.Hear(player);
            if (field.IsBattle && field.Me is { Stands: true, used: < WarRoads.BattlesToLose } me
                && WarRoads.From(me.from).FirstOrDefault(building => !field.Holds(me.side, building)) is > 0 and var foreign)
            {
                field.March(me, [foreign]);
            }
        });
        Measure.Print("a second of a war, with its saving", times, Limit, "ms");
    }

    private static double Seconds(Host host, SteppedClock clock, int count, Action<Turn> play)
    {
        // Processor time, since others may use the machine.
        var before = TimeSpan.Zero;
        for (var second = -Warming; second < count; second++)
        {
            if (second == 0)
            {
                before = Environment.CpuUsage.TotalTime;
            }

            clock.Now += TimeSpan.FromSeconds(1);
            host.World.Ask(play);
        }

        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / count;
    }

    private sealed class SteppedClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
