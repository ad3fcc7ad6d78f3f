using Engine;
using Xunit;

namespace Desktop.Tests;

public class GameRunTests
{
    private static byte[] Run(string words)
    {
        GameLoop.Reset();
        string file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName(), "shot.png");
        using (var run = new GameRun(Options.Parse($"--offscreen --size 700x400 --shot {file} {words}".Split(' '))))
        {
            Assert.Equal(!words.Contains("nowhere", StringComparison.Ordinal), run.Play());
        }

        byte[] picture = File.ReadAllBytes(file);
        Directory.Delete(Path.GetDirectoryName(file)!, true);
        return picture;
    }

    [Fact]
    public void TheGameStartsAgainAndShowsTheSame()
    {
        byte[] first = Run("--frames 3");
        Assert.True(Texture.FromFile(first).Pixels.Distinct().Count() > 1000);
        Assert.Equal(first, Run("--frames 3"));
    }

    [Fact]
    public void TheTitleStandsUntilACameraSeesSomething()
    {
        GameLoop.Reset();
        string file = Path.GetTempFileName();
        using (var run = new GameRun(Options.Parse(["--offscreen", "--frames", "3", "--shot", file])))
        {
            new SceneObject("camera").Add<Camera>();
            run.Play();
        }

        Assert.True(Texture.FromFile(File.ReadAllBytes(file)).Pixels.Distinct().Count() > 1000);
        File.Delete(file);
    }

    [Fact]
    public void AGoalEndsTheRunAndAMissedOneFailsIt()
    {
        Run("--until title");
        Run("--until nowhere --frames 2");
    }
}
