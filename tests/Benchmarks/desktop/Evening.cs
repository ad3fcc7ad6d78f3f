using System.Diagnostics;

namespace Benchmarks;

/// <summary>What the game holds while somebody plays it in a drawn window, tapping whatever there is.</summary>
internal static class Evening
{
    private const int Minutes = 10;

    /// <summary>A battle holds more than a window, so one moment says little.</summary>
    private static readonly TimeSpan _watched = TimeSpan.FromMinutes(2);

    public static void Run()
    {
        using var game = Road.Start("enter; wander 100000 7");
        game.OutputDataReceived += static (_, _) => { };
        game.BeginOutputReadLine();
        double first = After(game, Minutes), second = After(game, 2 * Minutes);
        game.Kill();
        Measure.Print("memory after ten minutes of playing", first, 850, "MB");
        Measure.Print("memory after ten more", second, first, "MB");
    }

    /// <summary>The mean of the last minutes.</summary>
    private static double After(Process game, int minutes)
    {
        var end = game.StartTime.AddMinutes(minutes);
        Thread.Sleep(end - _watched - DateTime.Now);
        List<double> seen = [];
        for (; DateTime.Now < end; Thread.Sleep(1000))
        {
            game.Refresh();
            seen.Add(game.WorkingSet64 >> 20);
        }

        return seen.Average();
    }
}
