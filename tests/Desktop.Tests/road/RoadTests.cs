/*
 * Starts the built game as a process of its own, lets it play a route offscreen, and judges it by
 * its exit code and what it wrote to the error stream. Both tests go through Play, which keeps the
 * log in a folder under artifacts. The two languages run at the same time, so each needs a folder
 * of its own.
 */
using System.Diagnostics;
using Shared;
using Xunit;

namespace Desktop.Tests.road;

/// <summary>The whole game, server included, played by routes on the content as it is built.</summary>
public class RoadTests
{
    private static readonly TimeSpan _longest = TimeSpan.FromMinutes(10);

    [Fact]
    public async Task TheFirstTenMinutesAreWithoutBlemishInBothLanguages()
    {
        string route = Path.Combine(PlayFolder.Checkout, "tests", "Desktop.Tests", "road", "first-ten-minutes.route");
        var runs = await Task.WhenAll(Play("en", "en", route), Play("zh_CN", "zh_CN", route));
        Assert.All(runs, run => Assert.True(run.Code == 0, run.Complaint));
    }

    [Theory]
    [InlineData("wait 0; hop", "line 1, \"hop\": the steps are")]
    [InlineData("until login\n# a remark\ndrag 1 2", "line 3, \"drag 1 2\": it needs 4 numbers")]
    [InlineData("until login; see UIAnn.m_kBtnClose; back m_kBtnLogin; key Escape; tap m_confirmBtn; see m_kBtnLogin", "the game has ended")]
    public async Task ARouteThatCannotBeFollowedFailsAndSaysWhere(string route, string complaint)
    {
        var run = await Play("failed", "en", route);
        Assert.Equal(1, run.Code);
        Assert.Contains(complaint, run.Complaint);
    }

    private static async Task<(int Code, string Complaint)> Play(string folder, string language, string route)
    {
        var pictures = Directory.CreateDirectory(Path.Combine(PlayFolder.Checkout, "artifacts", "road", folder));
        string[] words = [typeof(GameRun).Assembly.Location, "--offscreen", "--hour", "10", "--lang", language, "--route", route, "--shot", "last.png"];
        using var game = Process.Start(new ProcessStartInfo("dotnet", words) { WorkingDirectory = pictures.FullName, RedirectStandardOutput = true, RedirectStandardError = true })!;
        using var patience = new CancellationTokenSource(_longest);
        // Killing the game also closes its streams, which lets the two reads below come to an end.
        using var end = patience.Token.Register(game.Kill);
        // Both streams are read together and before the wait for the exit, since a game that fills
        // a pipe nobody reads would stop there.
        string[] said = await Task.WhenAll(game.StandardOutput.ReadToEndAsync(), game.StandardError.ReadToEndAsync());
        await game.WaitForExitAsync();
        await File.WriteAllLinesAsync(Path.Combine(pictures.FullName, "log.txt"), said);
        // Without that phrase IndexOf gives -1, which Max turns into 0, so the whole error stream
        // is shown.
        return (game.ExitCode, $"{said[1][Math.Max(0, said[1].IndexOf("The route failed", StringComparison.Ordinal))..]}\nPictures and log: {pictures.FullName}");
    }
}
