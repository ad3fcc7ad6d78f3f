using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The server's time, from which the game counts its days.</summary>
internal static class ServerClock
{
    public const int SecondsADay = 86400;
    private const int Region = 0;

    private const int MostHours = 24 * 366;

    public static void Register(Routes routes)
    {
        routes.AtStart(Start, StartStep.Clock);
        routes.Command("time HOURS", (turn, words) =>
        {
            turn.World.Skip(TimeSpan.FromHours(words.Number(0, MostHours)));
            ToAll(turn, Send);
        });
    }

    private static void Start(Turn turn)
    {
        _ = Born(turn.World);
        turn.World.Repeat(() => TimeSpan.FromHours(1), later => ToAll(later, Send));
        turn.World.Repeat(() => TimeSpan.FromSeconds(Midnight(turn.World) + SecondsADay - turn.Now), later => ToAll(later, own =>
        {
            Send(own);
            Daily.Begin(own);
        }));
    }

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_GAME_EVENT, new GameEvent
    {
        eventtype = (int)EGameEvent.GE_ServerTime,
        intparam = [Region],
        int64param = [turn.Now, Born(turn.World)],
    });

    /// <summary>The number of the day, counted from the world's first.</summary>
    public static int Day(World world) => Day(world, world.Now);

    public static int Day(World world, long time) => (int)((time - Born(world)) / SecondsADay);

    /// <summary>When today began.</summary>
    public static long Midnight(World world) => Born(world) + ((long)Day(world) * SecondsADay);

    /// <summary>Reads a date of the tables, as "2026|1|31|5|0|0" in the server's zone; 0 where there is none.</summary>
    public static long Read(World world, string date) =>
        DateTime.TryParseExact(date, "yyyy|M|d|H|m|s", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            ? new DateTimeOffset(time, TimeSpan.FromHours(world.Options.ZoneHours)).ToUnixTimeSeconds()
            : 0;

    public static void ToAll(Turn turn, Action<Turn> send)
    {
        foreach (var player in turn.World.Players.Online)
        {
            send(turn.For(player));
        }
    }

    // The midnight before the first start.
    private static long Born(World world) => world.Shared.Part(() =>
    {
        var zone = world.Options.ZoneHours * 3600;
        return new WorldBirth { date = ((world.Now + zone) / SecondsADay * SecondsADay) - zone };
    }).date;

    private sealed class WorldBirth
    {
        public long date;
    }
}
