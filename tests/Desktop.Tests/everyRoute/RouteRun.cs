using System.Diagnostics;
using Shared;

namespace Desktop.Tests.everyRoute;

/// <summary>The whole game, server included, played by a route in a process of its own, on the content as it is built.</summary>
/// <param name="Said">What the game has written to the console.</param>
internal sealed record RouteRun(int Code, string Complaint, string Said)
{
    private static readonly TimeSpan _longest = TimeSpan.FromMinutes(10);

    private static readonly string _program =
        Environment.GetEnvironmentVariable("GAME_PROGRAM") ?? typeof(GameRun).Assembly.Location;

    // A game keeps about two processors busy.
    private static readonly SemaphoreSlim _seats = new(Math.Max(2, Environment.ProcessorCount / 2));

    /// <param name="folder">Below artifacts/routes, for the pictures and the log.</param>
    /// <param name="route">A file, or the steps themselves.</param>
    /// <param name="options">More words for the command line.</param>
    public static async Task<RouteRun> Play(string folder, string language, string route, params string[] options)
    {
        await _seats.WaitAsync();
        try
        {
            return await PlayIn(Path.Combine(PlayFolder.Checkout, "artifacts", "routes", folder), language, route, options);
        }
        finally
        {
            _seats.Release();
        }
    }

    private static async Task<RouteRun> PlayIn(string folder, string language, string route, string[] options)
    {
        if (Directory.Exists(folder))
        {
            Directory.Delete(folder, recursive: true);
        }

        Directory.CreateDirectory(folder);
        string[] words =
        [
            _program, "--offscreen", "--lang",
            language, "--route", route, "--shot", "last.png", .. options,
        ];
        var start = new ProcessStartInfo("dotnet", words)
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var game = Process.Start(start)!;
        using var patience = new CancellationTokenSource(_longest);
        using var end = patience.Token.Register(game.Kill);
        string[] said = await Task.WhenAll(game.StandardOutput.ReadToEndAsync(), game.StandardError.ReadToEndAsync());
        await game.WaitForExitAsync();
        await File.WriteAllLinesAsync(Path.Combine(folder, "log.txt"), said);
        int complaint = Math.Max(0, said[1].IndexOf("The route failed", StringComparison.Ordinal));
        string late = patience.IsCancellationRequested ? $"Stopped after {_longest.TotalMinutes} minutes: a fault, or a machine too busy.\n" : "";
        return new(game.ExitCode, $"{late}{said[1][complaint..]}\nPictures and log: {folder}", said[0]);
    }
}
