namespace Engine;

/// <summary>
/// A calendar that moves with the frames' steps, however long they take: for tests and routes, and their server.
/// Its timers are real ones.
/// </summary>
/// <param name="start">What it shows before the first frame.</param>
public sealed class FrameClock(DateTimeOffset start) : TimeProvider
{
    public const int Minute = 46;

    /// <summary>The start's own, so that an hour is the same on every machine.</summary>
    public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("frames", start.Offset, null, null);

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    /// <summary>
    /// A Tuesday without a festival, at an hour of a zone, and at the minute in which the maps of all wars are open.
    /// </summary>
    public static FrameClock At(int hour, int zoneHours) =>
        new(new DateTimeOffset(2030, 3, 12, hour, Minute, 0, TimeSpan.FromHours(zoneHours)));

    public override DateTimeOffset GetUtcNow() => start.ToUniversalTime().AddTicks(GetTimestamp());

    public override long GetTimestamp() => (long)(Volatile.Read(ref FrameTime.ExactReal) * TimeSpan.TicksPerSecond);
}
