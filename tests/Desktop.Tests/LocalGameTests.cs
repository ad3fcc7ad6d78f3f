using Engine;
using Server;
using Shared;
using Xunit;

namespace Desktop.Tests;

public sealed class LocalGameTests : IDisposable
{
    private readonly string _device = Directory.CreateTempSubdirectory("heir").FullName;
    private readonly string _package = Device.PackageFolder;

    public LocalGameTests() => GameLoop.Reset();

    public void Dispose()
    {
        GameLoop.Reset();
        Device.PackageFolder = Device.PersistentFolder = _package;
        Directory.Delete(_device, recursive: true);
    }

    /// <summary>A second game joins the server of the first. When that one closes, the disk has begun to fail.</summary>
    [Fact]
    public void AnHeirWhoseDiskFailsSaysSoUntilItWorks()
    {
        var folder = Path.Combine(_device, "server");
        var players = Path.Combine(folder, "game.db");
        var first = new Host(new ServerOptions { DataFolder = folder, GamePort = 0, WebPort = 0, Log = static _ => { } });
        using var second =
            new LocalGame(Options.Parse(["--offscreen", "--together", "--device", _device, "--route", "wait 1"]));
        second.StartServer();
        first.Dispose();
        File.Move(players, players + ".kept");
        Directory.CreateDirectory(players);
        Assert.True(Within(() => second.Obstacle is not null && Scenes.Find("Obstacle") != null));

        Directory.Delete(players);
        File.Move(players + ".kept", players);
        Assert.True(Within(() => second.Obstacle is null && Scenes.Find("Obstacle") == null));
    }

    /// <summary>Whoever plays on another machine has lost nothing when a game here takes the world over.</summary>
    [Theory]
    [InlineData("127.0.0.1", true)]
    [InlineData("192.0.2.7", false)]
    public void OnlyWhoPlaysHereFollowsTheWorld(string machine, bool follows)
    {
        var first = new Host(new ServerOptions
        {
            DataFolder = Path.Combine(_device, "server"),
            GamePort = 0,
            WebPort = 0,
            Log = static _ => { },
        });
        using var second =
            new LocalGame(Options.Parse(["--offscreen", "--together", "--device", _device, "--route", "wait 1"]));
        second.StartServer();
        var game = new SceneObject("Game").Add<Client.Game>();
        game.Data = new Client.GameData { EntranceUrl = $"http://{machine}:{ServerOptions.UsualWebPort}/entrance" };
        first.Dispose();

        // The new server writes it again.
        var word = Path.Combine(_device, "server", "web-port");
        File.Delete(word);
        Assert.True(Within(() => File.Exists(word)));
        Assert.Equal(follows, game.ComesBackByItself);
    }

    /// <summary>Players on other machines would find no server, and the owner's game would have the world to itself.</summary>
    [Fact]
    public void NoGameTakesOverAWorldThatIsOpenToOthers()
    {
        var open = new ServerOptions
        {
            DataFolder = Path.Combine(_device, "server"),
            GamePort = 0,
            WebPort = 0,
            Address = System.Net.IPAddress.Any,
            LoginSecret = "lantern",
            Log = static _ => { },
        };
        var first = new Host(open);
        using var second =
            new LocalGame(Options.Parse(["--offscreen", "--together", "--device", _device, "--route", "wait 1"]));
        second.StartServer();
        WebCall.Detour!(new Uri($"http://127.0.0.1:{ServerOptions.UsualWebPort}"));
        first.Dispose();
        for (var frame = 0; frame < 100; frame++)
        {
            Thread.Sleep(10);
            GameLoop.Tick(0.02f);
        }

        new Host(open).Dispose();
    }

    [Theory]
    [InlineData("gone")]
    [InlineData("server")]
    public void AKeptDeviceHasTheContentOfWhoeverPlaysOnIt(string another)
    {
        Directory.CreateDirectory(Path.Combine(_device, "server"));
        using PassingFolder first = new(_device);
        var content = Path.Combine(first.Device, Path.GetFileName(PlayFolder.Bundles));
        File.Delete(content);
        File.CreateSymbolicLink(content, Path.Combine(_device, another));

        using PassingFolder second = new(_device);
        Assert.NotEmpty(Directory.GetFileSystemEntries(content));
    }

    private static bool Within(Func<bool> holds)
    {
        const int Frames = 1000;
        return Enumerable.Range(0, Frames).Any(_ =>
        {
            Thread.Sleep(10);
            GameLoop.Tick(0.02f);
            return holds();
        });
    }
}
