using System.Diagnostics;
using Shared;

namespace Benchmarks;

/// <summary>The game as players start it: compiled to machine code.</summary>
internal static class ReadyGame
{
    // The game answers it at once, with its usage.
    public const string WrongWord = "--nothing";

    /// <summary>Brought up to date when the first asks for it.</summary>
    public static string Program { get; } = Make();

    private static string Make()
    {
        var start = new ProcessStartInfo("./play", [WrongWord])
        {
            WorkingDirectory = PlayFolder.Checkout,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var play = Process.Start(start)!;
        play.BeginErrorReadLine();
        play.StandardOutput.ReadToEnd();
        play.WaitForExit();
        return Path.Combine(PlayFolder.Checkout, "artifacts", "ready", "Desktop.dll");
    }
}
