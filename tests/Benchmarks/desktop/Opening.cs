using System.Diagnostics;
using System.Globalization;

namespace Benchmarks;

/// <summary>How long a player waits for the window, from the start of the program.</summary>
internal static class Opening
{
    private const int Runs = 9;

    public static void Run()
    {
        var runs = Enumerable.Range(0, Runs).Select(_ => Open()).ToArray();
        Print("window up", [.. runs.Select(r => r.Window).Order()], 500);
        Print("title in it", [.. runs.Select(r => r.Title).Order()], 1000);
    }

    private static void Print(string what, double[] times, double goal) =>
        Measure.Print(what, times[times.Length / 2], goal, "ms", $"(fastest {times[0]:f0}, slowest {times[^1]:f0})");

    private static (double Window, double Title) Open()
    {
        var start = new ProcessStartInfo("dotnet", [ReadyGame.Program, "--offscreen", "--frames", "1"])
        {
            RedirectStandardOutput = true,
        };
        using var game = Process.Start(start)!;
        string said = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        double After(string what) => double.Parse(said.Split(what + " after ")[1].Split(' ')[0], CultureInfo.InvariantCulture);
        return (After("up"), After("title"));
    }
}
