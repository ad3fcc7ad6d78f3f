namespace Server;

/// <summary>The time of the world: the machine's, with what developers have skipped.</summary>
internal sealed class WorldClock(TimeProvider machine, Func<Document> shared)
{
    /// <summary>The most missed seconds that are made up for where something repeats itself.</summary>
    public const int LongestCatchUp = 3600;

    private long? _held;
    private long? _lastSeen;

    /// <summary>Seconds since 1970; for something that was due earlier, its own time.</summary>
    public long Now => _held ?? Present;

    /// <summary>The real second, also while something late is run.</summary>
    public long Present => Time.ToUnixTimeSeconds();

    /// <summary>
    /// Milliseconds that have passed in this run, skipped ones too.
    /// It stands still where the clock is set back.
    /// </summary>
    public long Elapsed
    {
        get
        {
            var seen = Time.ToUnixTimeMilliseconds();
            field += Math.Max(0, seen - (_lastSeen ?? seen));
            _lastSeen = seen;
            return field;
        }
    }

    private DateTimeOffset Time => machine.GetUtcNow().AddSeconds(shared().Look<SkippedTime>().seconds);

    /// <summary>Puts the clock forward for good.</summary>
    public void Skip(long seconds) => shared().Part<SkippedTime>().seconds += seconds;

    /// <summary>Runs something as if it were another time.</summary>
    public void At(long time, Action run)
    {
        var before = _held;
        _held = time;
        try
        {
            run();
        }
        finally
        {
            _held = before;
        }
    }

    private sealed class SkippedTime
    {
        public long seconds;
    }
}
