using System.Net;

namespace Server;

/// <summary>Everything about a server that can be chosen; the defaults serve one player on one machine.</summary>
public sealed record ServerOptions
{
    public const int UsualWebPort = 7080;

    /// <summary>The beginning of the log line that explains a developer's command which wasn't understood.</summary>
    public const string UsageLine = "usage:";

    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>No other machine can connect. Only then are there developers' accounts and their commands.</summary>
    public bool IsLocal => IPAddress.IsLoopback(Address);

    /// <summary>0 takes any free port.</summary>
    public int GamePort { get; init; } = 7001;

    /// <summary>0 takes any free port.</summary>
    public int WebPort { get; init; } = UsualWebPort;

    /// <summary>Where players are kept; null keeps them in memory only.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Required of everybody who logs in, as the session id; must be set when other machines can connect.</summary>
    public string? LoginSecret { get; init; }

    /// <summary>The texts with which the game signs two of its web requests; null leaves the signatures unread.</summary>
    public string? CharacterListSalt { get; init; }

    public string? LoginDaysSalt { get; init; }

    /// <summary>The language that the server speaks and in which its bots are named: "en" or "zh_CN".</summary>
    public string Language { get; init; } = "en";

    /// <summary>Reads a table file by its name, such as "CSVCard.csv"; null takes the game's own.</summary>
    public Func<string, byte[]?>? Tables { get; init; }

    /// <summary>The operators' settings; null takes the game's own.</summary>
    public byte[]? Settings { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>The zone whose midnight begins the days of a new world; an old one keeps its own. Some have half hours.</summary>
    public double ZoneHours { get; init; } = TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow).TotalHours;

    /// <summary>Whose summer time the worlds of this machine follow.</summary>
    public TimeZoneInfo Machine { get; init; } = TimeZoneInfo.Local;

    /// <summary>The seed of all chance; null for a different one each time.</summary>
    public int? Seed { get; init; }

    public int ServerId { get; init; } = 1;

    /// <summary>Other players, played by the server.</summary>
    public int Bots { get; init; } = 200;

    /// <summary>Held back before each answer, to try the game on a slow line.</summary>
    public TimeSpan Delay { get; init; }

    /// <summary>A line that can't be written, as on a full disk, is left out: the log is no reason to stop.</summary>
    public Action<string> Log { get; init => field = Forgiving(value); } = Forgiving(Console.WriteLine);

    /// <summary>
    /// Also hears those lines of the log that tell of a fault in the server itself. Only tests and routes set it, and
    /// <see cref="PrizeWatch"/> then looks for prizes that are named but not given.
    /// </summary>
    public Action<string>? Fault { get; init; }

    public SessionLimits Limits { get; init; } = new();

    private readonly StrangersLines _strangers = new();

    /// <summary>Hears the id of each request that takes something from its player, for tests.</summary>
    public Action<int>? Paid { get; init; }

    /// <summary>One more feature, for tests of what all features stand on.</summary>
    internal Action<Routes>? Feature { get; init; }

    /// <summary>
    /// Logs what strangers cause or say: without control characters, which a terminal would obey, and from other machines only a
    /// limited number of lines an hour, so that they neither fill the disk nor hide what the server has to say.
    /// </summary>
    internal void LogForStrangers(string line)
    {
        if (IsLocal || _strangers.TakesLine(Clock.GetUtcNow(), out var isFirstLeftOut))
        {
            Log(string.Concat(line.ReplaceLineEndings(" ").Where(static sign => !PlayerName.IsUnseen(sign))));
        }
        else if (isFirstLeftOut)
        {
            Log("More such lines from other machines are left out this hour.");
        }
    }

    internal void LogFault(string line)
    {
        Log(line);
        Fault?.Invoke(line);
    }

    private static Action<string> Forgiving(Action<string> write) => line =>
    {
        try
        {
            write(line);
        }
        catch (Exception failure) when (failure is IOException or ObjectDisposedException)
        {
            // There is nowhere else to say it.
        }
    };
}

/// <summary>Counts the lines of an hour.</summary>
internal sealed class StrangersLines
{
    private const int AnHour = 500;

    private readonly Lock _gate = new();
    private DateTimeOffset _since;
    private int _count;

    /// <param name="isFirstLeftOut">The first line of this hour for which there is no room.</param>
    public bool TakesLine(DateTimeOffset now, out bool isFirstLeftOut)
    {
        lock (_gate)
        {
            if ((now - _since).Duration() >= TimeSpan.FromHours(1))
            {
                (_since, _count) = (now, 0);
            }

            _count++;
            isFirstLeftOut = _count == AnHour + 1;
            return _count <= AnHour;
        }
    }
}

/// <summary>What one client may cost.</summary>
public sealed record SessionLimits
{
    /// <summary>
    /// For a client that keeps step in the same process, whose frames take no time on the clock and any time on a busy machine.
    /// </summary>
    public static SessionLimits InStep { get; } =
        new()
        {
            ToLogIn = TimeSpan.FromHours(1),
            ToAsk = TimeSpan.FromHours(1),
            Silence = TimeSpan.FromHours(1),
            ToBeHeard = TimeSpan.FromHours(1),
            DevelopersSilence = TimeSpan.FromHours(1),
        };

    public int Sessions { get; init; } = 64;

    public int SessionsPerAddress { get; init; } = 4;

    public int FramesPerSecond { get; init; } = 50;

    public int FrameBurst { get; init; } = 200;

    public int BodyLength { get; init; } = 16 * 1024;

    public int ListLength { get; init; } = 1000;

    public int Nesting { get; init; } = 8;

    /// <summary>Bytes that wait for a client that doesn't read.</summary>
    public int OutputLength { get; init; } = 1024 * 1024;

    public int BadBodiesPerMinute { get; init; } = 20;

    public TimeSpan ToLogIn { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>The time in which a web request has to arrive; more than a second.</summary>
    public TimeSpan ToAsk { get; init; } = TimeSpan.FromSeconds(10);

    public TimeSpan Silence { get; init; } = TimeSpan.FromSeconds(60);

    /// <summary>
    /// Games send something every five seconds. A session that has been silent for this long has probably lost its connection and
    /// no longer takes a place: its player may be the one who is connecting again.
    /// </summary>
    public TimeSpan ToBeHeard { get; init; } = TimeSpan.FromSeconds(20);

    /// <summary>Long enough to stand at a breakpoint.</summary>
    public TimeSpan DevelopersSilence { get; init; } = TimeSpan.FromMinutes(10);
}
