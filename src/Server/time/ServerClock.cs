using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Shared;
using velmorprotocol;
using Calendar = Shared.Calendar;

namespace Server;

/// <summary>The world's days and weeks, and what the players hear of the time.</summary>
internal static class ServerClock
{
    public const int SecondsADay = 86400;
    public const int SecondsAnHour = 3600;

    private const int Region = 0;
    private const int MostHours = 24 * 366;
    private const int MonthsAYear = 12;

    // 1970 began on a Thursday.
    private const int FirstMonday = 4 * SecondsADay;

    // Of the worlds that were made before each had a zone of its own.
    private const int FormerZone = 8;

    // Whether an activity runs is asked of all of them again and again.
    private static readonly ConcurrentDictionary<string, DateTime?> _dates = [];

    public static void Register(Routes routes)
    {
        routes.AtStart(Start, StartStep.Clock);
        routes.AtLogin(LoginStep.InCity, turn => routes.Modes.ForEach(mode => mode.SendStage(turn)));
        routes.Command("time HOURS [MINUTES]", (turn, words) =>
        {
            var minutes = words.Count > 1 ? words.Number(1, MostHours) : 0;
            Jump(turn, (long)new TimeSpan(words.Number(0, MostHours), minutes, 0).TotalSeconds);
        });
        routes.Command("phase MODE PHASE", (turn, words) =>
        {
            var mode = routes.Modes.Find(mode => mode.Name == words[0]);
            var start = mode?.CalendarOf(turn.World).Next(Array.IndexOf(mode.Phases, words[1]), turn.Now)
                ?? throw words.Wrong(string.Concat(routes.Modes.Select(known =>
                    $"; {known.Name} {string.Join('|', PhasesOf(known))}")));
            Jump(turn, start - turn.Now);

            // A mode can have names for phases that its calendar leaves out.
            IEnumerable<string> PhasesOf(Mode known) =>
                known.Phases.Where((_, phase) => known.CalendarOf(turn.World).Next(phase, turn.Now) is not null);
        });
    }

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_GAME_EVENT, new GameEvent
    {
        eventtype = (int)EGameEvent.GE_ServerTime,
        intparam = [Region],
        int64param = [turn.World.Clock.Present, Birth(turn.World).date],
    });

    /// <summary>Hours from universal time. A world keeps the zone in which it was made.</summary>
    public static double Zone(World world) => Birth(world).zone ?? FormerZone;

    /// <summary>The same of a world that doesn't run; null before its first start.</summary>
    public static double? Zone(Database database) =>
        new Documents(database).Get("world").Look<WorldBirth>() is { date: > 0 } birth ? birth.zone ?? FormerZone : null;

    /// <summary>When its hours begin, in seconds after those of universal time: only some zones differ.</summary>
    public static int HourStart(World world) => (SecondsADay - SecondsFromUniversalTime(world)) % SecondsAnHour;

    /// <summary>Counted from the world's first.</summary>
    public static Calendar Days(World world) => Calendar.Every(SecondsADay, Birth(world).date);

    /// <summary>From Monday to Sunday.</summary>
    public static Calendar Weeks(World world) => Calendar.Every(7 * SecondsADay, FirstMonday - SecondsFromUniversalTime(world));

    /// <summary>Counted from 0. A clock that shows a time before the first day stands in it.</summary>
    public static int Day(World world) => Math.Max(0, Day(world, world.Now));

    public static int Day(World world, long time) => (int)Days(world).At(time).Cycle;

    /// <summary>When today began.</summary>
    public static long Midnight(World world) => Days(world).At(world.Now).Start;

    /// <summary>Reads a date of the tables, as "2026|1|31|5|0|0" in the server's zone; 0 where there is none.</summary>
    public static long Read(World world, string date) =>
        _dates.GetOrAdd(date, static date => DateTime.TryParseExact(date, "yyyy|M|d|H|m|s", CultureInfo.InvariantCulture,
            DateTimeStyles.None, out var time) ? time : null) is { } time
            ? new DateTimeOffset(time, TimeSpan.FromHours(Zone(world))).ToUnixTimeSeconds()
            : 0;

    /// <summary>Where chance starts for one cycle of something in this world: the same in every run.</summary>
    public static int SeedOf(World world, string name, long cycle) =>
        BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(FormattableString.Invariant(
            $"{Birth(world).seed} {name} {cycle}"))));

    public static void ToAll(Turn turn, Action<Turn> send)
    {
        foreach (var player in turn.World.Players.Online)
        {
            send(turn.For(player));
        }
    }

    private static void Start(Turn turn)
    {
        var world = turn.World;
        world.Shared.Part(() => new WorldBirth
        {
            date = long.MaxValue,
            zone = world.Options.ZoneHours,
            seed = world.Options.Seed ?? Random.Shared.Next(),
        });
        FollowSummerTime(turn);
        SetRight(turn);
        var lastSeen = turn.Now;
        world.EverySecond(own =>
        {
            if (own.Now < lastSeen)
            {
                SetRight(own);
            }

            lastSeen = own.Now;
        });

        // The client runs its own clock between two messages of ours, so the time comes before what it brings.
        AtEdges(world, _ => Calendar.Every(SecondsAnHour), (own, _) => Send(own));
        AtEdges(world, Days, (own, _) => Daily.Begin(own));
        foreach (var mode in world.Routes.Modes)
        {
            world.EverySecond(mode.Tend);
            AtEdges(world, mode.CalendarOf, mode.SendStage);
        }
    }

    private static int SecondsFromUniversalTime(World world) => (int)(Zone(world) * SecondsAnHour);

    // A world follows the local time: when summer time has begun or ended since the last start, its midnight moves too. One that
    // was made in another zone has nothing to do with that. In the hour after midnight it waits for the next start: no day begins
    // twice.
    private static void FollowSummerTime(Turn turn)
    {
        var (birth, machine, now) = (turn.World.Shared.Part<WorldBirth>(), turn.World.Options.Machine,
            DateTimeOffset.FromUnixTimeSeconds(turn.Now));
        var zone = HoursAt(now);
        if (now.AddHours(zone).Date < now.AddHours(Zone(turn.World)).Date)
        {
            return;
        }

        // The first worlds knew whole hours only.
        if (turn.World.Options.IsLocal && zone != Zone(turn.World) && Enumerable.Range(0, MonthsAYear)
            .Select(month => HoursAt(now.AddMonths(month))).Any(hours => Zone(turn.World) == hours || Zone(turn.World) == (int)hours))
        {
            birth.date += (long)((Zone(turn.World) - zone) * SecondsAnHour);
            birth.zone = zone;
        }

        double HoursAt(DateTimeOffset time) => machine.GetUtcOffset(time).TotalHours;
    }

    // The clock may have been ahead when the world was made or played.
    private static void SetRight(Turn turn)
    {
        var birth = turn.World.Shared.Part<WorldBirth>();
        birth.date = Math.Min(birth.date, Calendar.Every(SecondsADay, -SecondsFromUniversalTime(turn.World)).At(turn.Now).Start);
        SavedTimes.Mend(turn);
    }

    // Each player has a turn of his own, so that one's fault is not everybody's.
    private static void AtEdges(World world, Func<World, Calendar> calendar, Action<Turn, Period> run)
    {
        var known = calendar(world).At(world.Now);
        world.EverySecond(turn =>
        {
            if (turn.Now < known.Start || turn.Now >= known.End)
            {
                var period = known = calendar(world).At(turn.Now);
                ToAll(turn, own => world.Next(_ => run(own, period)));
            }
        });
    }

    private static void Jump(Turn turn, long seconds)
    {
        turn.World.Clock.Skip(seconds);
        ToAll(turn, Send);
    }

    private static WorldBirth Birth(World world) => world.Shared.Look<WorldBirth>();

    private sealed class WorldBirth
    {
        /// <summary>The midnight before the first start.</summary>
        public long date;

        public double? zone;
        public int seed;
    }
}
