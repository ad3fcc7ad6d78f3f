namespace Shared;

/// <summary>
/// A stage and the seconds that it took, packed so that one number puts the farthest first,
/// and of equals the fastest.
/// </summary>
public static class StageScore
{
    public static long Pack(ERankType kind, int stage, int seconds) => ((long)stage << 32) | (uint)Turn(kind, seconds);

    public static (int Stage, int Seconds) Read(ERankType kind, long score) =>
        unchecked(((int)((ulong)score >> 32), Turn(kind, (int)score)));

    // The kinds count down from different numbers. Doing it twice gives the seconds again.
    private static int Turn(ERankType kind, int number) =>
        kind == ERankType.ERT_Kyushu ? unchecked(int.MaxValue - number) : ~number;
}
