using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Benchmarks;

/// <summary>
/// The whole game with its server, in a fresh world:
/// how long a player waits on his way into the city, and what it holds there.
/// </summary>
internal static partial class Road
{
    private const int Runs = 5;

    public static void Run()
    {
        var runs = Enumerable.Range(0, Runs).Select(_ => Play("enter; wait 2")).ToArray();
        Print("start to login screen", runs.Select(run => run["login"].Time), 3000, "ms");
        Print("login to city", runs.Select(run => run["city"].Time - run["entering"].Time), 2000, "ms");
        Print("memory in the city", runs.Select(run => run["the end"].Memory), 700, "MB");
    }

    private static void Print(string what, IEnumerable<double> figures, double goal, string unit)
    {
        var sorted = figures.Order().ToArray();
        Measure.Print(what, sorted[sorted.Length / 2], goal, unit, $"(from {sorted[0]:f0} to {sorted[^1]:f0})");
    }

    /// <summary>The game in a process of its own, drawn as in a window.</summary>
    public static Process Start(string route)
    {
        string[] words =
        [
            ReadyGame.Program, "--offscreen", "--real-time",
            "--account", "demo", "--lang", "en", "--hour", "10", "--route", route,
        ];
        return Process.Start(new ProcessStartInfo("dotnet", words) { RedirectStandardOutput = true })!;
    }

    /// <summary>What the game tells of the places that a route reaches.</summary>
    public static Dictionary<string, (double Time, double Memory)> Play(string route)
    {
        using var game = Start(route);
        string said = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        static double Number(Group text) => double.Parse(text.Value, CultureInfo.InvariantCulture);
        return game.ExitCode == 0
            ? Reached().Matches(said).DistinctBy(line => line.Groups[1].Value)
                .ToDictionary(line => line.Groups[1].Value, line => (Number(line.Groups[2]), Number(line.Groups[3])))
            : throw new InvalidOperationException("The game didn't reach the city. Has ./play made its content?");
    }

    [GeneratedRegex(@"Reached (.+) at (\d+) ms with (\d+) MB")]
    private static partial Regex Reached();
}
