namespace Engine;

/// <summary>The clock: <see cref="Now"/> and <see cref="Delta"/> follow <see cref="Scale"/>, the real ones don't.</summary>
public static class FrameTime
{
    /// <summary>A longer step (a stall, a debugger) counts as this much game time.</summary>
    public const float LongestStep = 1f / 3;

    internal static double Exact;
    internal static double ExactReal;

    public static float Now => (float)Exact;

    public static float Delta { get; private set; }

    public static float RealNow => (float)ExactReal;

    public static float RealDelta { get; private set; }

    /// <summary>For texts to be read: it runs no faster in a battle at double speed, and doesn't jump after a stall.</summary>
    public static float ReadingDelta => MathF.Min(RealDelta, LongestStep);

    public static float Scale { get; set; } = 1;

    public static int FrameCount { get; private set; }

    internal static void Advance(float seconds)
    {
        FrameCount++;
        RealDelta = seconds;
        ExactReal += seconds;
        Delta = MathF.Min(seconds, LongestStep) * Scale;
        Exact += Delta;
    }

    /// <summary>Real time goes on while the program rests in the background.</summary>
    internal static void Rest(float seconds) => ExactReal += seconds;

    internal static void Reset()
    {
        Exact = ExactReal = 0;
        Delta = RealDelta = 0;
        Scale = 1;
        FrameCount = 0;
    }
}
