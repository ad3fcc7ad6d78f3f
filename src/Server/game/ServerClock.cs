using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The server's time, from which the game counts its days.</summary>
internal static class ServerClock
{
    private const int Region = 0;

    private static readonly TimeSpan _hour = TimeSpan.FromHours(1);

    public static void Start(Turn turn)
    {
        _ = Born(turn.World);
        turn.World.After(_hour, SendToAll);
        turn.World.After(UntilMidnight(turn.World), BeginDay);
    }

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_GAME_EVENT, new GameEvent
    {
        eventtype = (int)EGameEvent.GE_ServerTime,
        intparam = [Region],
        int64param = [turn.Now, Born(turn.World)],
    });

    /// <summary>The number of the day, counted from the world's first.</summary>
    public static int Day(World world) => Day(world, world.Now);

    public static int Day(World world, long time) => (int)((time - Born(world)) / 86400);

    /// <summary>Reads a date of the tables, as "2026|1|31|5|0|0" in the server's zone; 0 where there is none.</summary>
    public static long Read(World world, string date) =>
        DateTime.TryParseExact(date, "yyyy|M|d|H|m|s", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            ? new DateTimeOffset(time, TimeSpan.FromHours(world.Options.ZoneHours)).ToUnixTimeSeconds()
            : 0;

    private static void SendToAll(Turn turn)
    {
        foreach (var player in turn.World.Players.Online)
        {
            Send(turn.For(player));
        }

        turn.World.After(_hour, SendToAll);
    }

    private static TimeSpan UntilMidnight(World world) => TimeSpan.FromSeconds(86400 - ((world.Now - Born(world)) % 86400));

    private static void BeginDay(Turn turn)
    {
        foreach (var player in turn.World.Players.Online)
        {
            LoginBlock.SendDay(turn.For(player));
        }

        turn.World.After(UntilMidnight(turn.World), BeginDay);
    }

    // The midnight before the first start.
    private static long Born(World world) => world.Shared.Part(() =>
    {
        var zone = world.Options.ZoneHours * 3600;
        return new WorldBirth { date = ((world.Now + zone) / 86400 * 86400) - zone };
    }).date;

    private sealed class WorldBirth
    {
        public long date;
    }
}
