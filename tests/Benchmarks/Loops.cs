using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Shared;

namespace Benchmarks;

/// <summary>
/// What a developer waits for all day: a route, one test after an edit,
/// and the start of a game in which nothing has changed.
/// </summary>
internal static partial class Loops
{
    public static void Run()
    {
        string game = ReadyGame.Program;
        double Median(params string[] words) => Enumerable.Range(0, 5).Select(_ => Start(words).Seconds).Order().ElementAt(2);
        Measure.Print("an unchanged ./play before the game starts",
            Median("./play", ReadyGame.WrongWord) - Median("dotnet", game, ReadyGame.WrongWord), 0.5, "s");
        Measure.Print("the first road in both languages", RoadSeconds("en") + RoadSeconds("zh_CN"), 60, "s of processor time");

        string[] test = ["./test", "MainScreenTests.ShowsThePlayerAndBringsInItsBars"];
        Succeed(test);
        File.SetLastWriteTimeUtc(Path.Combine(PlayFolder.Checkout, "src/Client/core/ConstString.cs"), DateTime.UtcNow);
        Measure.Print("from a saved file of the client to one test's result", Succeed(test).Seconds, 15, "s");
    }

    private static double RoadSeconds(string language)
    {
        string route = Path.Combine(PlayFolder.Checkout, "tests/Desktop.Tests/road/first-ten-minutes.route");
        string pictures = Directory.CreateDirectory(Path.Combine(PlayFolder.Checkout, "artifacts/routes/benchmark")).FullName;
        string said = Succeed("env", "-C", pictures, "dotnet", ReadyGame.Program, "--offscreen", "--lang",
            language, "--route", route).Said;
        return double.Parse(ProcessorTime().Match(said).Groups[1].Value, CultureInfo.InvariantCulture) / 1000;
    }

    private static (double Seconds, string Said, int Code) Succeed(params string[] words) =>
        Start(words) is { Code: 0 } run ? run : throw new InvalidOperationException($"{string.Join(' ', words)} failed.");

    private static (double Seconds, string Said, int Code) Start(params string[] words)
    {
        var watch = Stopwatch.StartNew();
        var start = new ProcessStartInfo("env", words)
        {
            WorkingDirectory = PlayFolder.Checkout,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var process = Process.Start(start)!;
        process.BeginErrorReadLine();
        string said = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (watch.Elapsed.TotalSeconds, said, process.ExitCode);
    }

    [GeneratedRegex(@"Reached the end .* after (\d+) ms of processor time")]
    private static partial Regex ProcessorTime();
}
