namespace Server.Tests;

/// <summary>
/// Runs on from an ordinary Tuesday morning, whenever the tests run:
/// at midnight and on Sundays the game has other things to do.
/// </summary>
internal sealed class SteadyClock : TimeProvider
{
    // Of the whole process, so that a server's second start on its folder comes after the first.
    private static readonly TimeSpan _shift = new DateTimeOffset(2030, 3, 12, 10, 46, 0, TimeSpan.FromHours(8))
        - DateTimeOffset.UtcNow;

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + _shift;
}
