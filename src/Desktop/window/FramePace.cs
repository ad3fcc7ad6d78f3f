using System.Diagnostics;
using Engine;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Holds the frame rate where waiting for the screen doesn't: hidden windows, virtual screens, some drivers.</summary>
public sealed class FramePace
{
    /// <summary>
    /// A little less than a screen of 60 Hz shows a picture: two clocks that both hold the rate drift apart,
    /// and now and then a picture would miss its turn.
    /// </summary>
    private const double FrameSeconds = 0.99 / 60;

    private long _start = Stopwatch.GetTimestamp();

    /// <summary>Answers how long the frame took in all, in seconds.</summary>
    public unsafe float Wait()
    {
        bool isCalm = GameLoop.LongestFrame > FrameSeconds;
        double rest = Math.Max(FrameSeconds, GameLoop.LongestFrame) - Stopwatch.GetElapsedTime(_start).TotalSeconds;
        if (rest > 0 && isCalm)
        {
            // Only waits: the event stays in the queue.
            _ = SDL_WaitEventTimeout(null, (int)(rest * 1000));
        }
        else if (rest > 0)
        {
            SDL_DelayPrecise((ulong)(rest * 1e9));
        }

        long now = Stopwatch.GetTimestamp();
        float passed = (float)Stopwatch.GetElapsedTime(_start, now).TotalSeconds;
        _start = now;
        return passed;
    }
}
