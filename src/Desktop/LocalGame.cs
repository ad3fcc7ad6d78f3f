using System.Net;
using System.Net.Sockets;
using Client;
using Engine;
using Server;
using Shared;

namespace Desktop;

/// <summary>The game with all that it needs on one machine: its server and the accounts to log in with.</summary>
public sealed class LocalGame : IDisposable
{
    private readonly Host _server;

    public LocalGame(Options options)
    {
        _server = StartServer();
        NativeBridge.Current = new LocalAccounts { Picked = options.Account ?? (options.Offscreen ? "demo" : null) };

        // The content build has already put everything where an unpacked package would lie.
        Prefs.Set("EXTRACTED", new GameData().BuildInVersion);
        new SceneObject("GameEntry").Add<GameEntry>();
        Direct(Client.Game.Instance()!.Data!, _server.WebPort);
        if (options is { Offscreen: true, Until: not (null or "title" or "login") })
        {
            var guest = new SceneObject("Guest");
            Scenes.Keep(guest);
            guest.Add<Guest>();
        }
    }

    public void Dispose() => _server.Dispose();

    // Another game on this machine may have the usual ports.
    private static Host StartServer()
    {
        var options = new ServerOptions
        {
            DataFolder = Path.Combine(PlayFolder.Path, "server"),
            LoginSecret = Environment.GetEnvironmentVariable("LOGIN_SECRET"),
        };
        try
        {
            return new Host(options);
        }
        catch (Exception taken) when (taken is SocketException or HttpListenerException)
        {
            return new Host(options with { GamePort = 0, WebPort = 0, DataFolder = null });
        }
    }

    /// <summary>The launch data names the usual port.</summary>
    private static void Direct(GameData data, int port)
    {
        string Here(string? url) => url is null ? "" : new UriBuilder(url) { Port = port }.Uri.AbsoluteUri;
        data.EntranceUrl = Here(data.EntranceUrl);
        data.ClientLogUrl = Here(data.ClientLogUrl);
        data.GetCharList = Here(data.GetCharList);
    }
}
