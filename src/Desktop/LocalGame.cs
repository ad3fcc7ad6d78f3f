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
    private readonly string? _passingFolder;
    private ServerOptions _serverOptions;
    private Host? _server;

    public LocalGame(Options options)
    {
        _serverOptions = new ServerOptions
        {
            DataFolder = Path.Combine(PlayFolder.Path, "server"),
            LoginSecret = Environment.GetEnvironmentVariable("LOGIN_SECRET"),
        };
        if (options.Route is not null)
        {
            _passingFolder = Directory.CreateTempSubdirectory("route").FullName;
            _serverOptions = _serverOptions with { DataFolder = _passingFolder, GamePort = 0, WebPort = 0, Seed = 1 };
            Prefs.InMemory = true;
            Prefs.DeleteAll();
        }

        if (options.Hour is { } hour)
        {
            _serverOptions = _serverOptions with { Clock = new ShiftedClock(hour, _serverOptions.ZoneHours) };
        }

        if (options.Language is { } language)
        {
            Prefs.Set("CURRENT_LOCALE", (int)language);
        }

        StartServer();
        bool unattended = options is { Offscreen: true, Route: null };
        NativeBridge.Current = new LocalAccounts { Picked = options.Account ?? (unattended ? "demo" : null) };

        // The content build has already put everything where an unpacked package would lie.
        Prefs.Set("EXTRACTED", new GameData().BuildInVersion);
        new SceneObject("GameEntry").Add<GameEntry>();
        Direct(Client.Game.Instance()!.Data!, _serverOptions.WebPort);
        if (unattended && options.Until is not (null or "title" or "login"))
        {
            Guest.Send();
        }
    }

    /// <summary>After a stop it comes back where it was.</summary>
    public void StartServer()
    {
        try
        {
            _server ??= new Host(_serverOptions);
        }
        catch (Exception taken) when (taken is SocketException or HttpListenerException)
        {
            // Another game on this machine has the usual ports, and the saved players with them.
            _serverOptions = _serverOptions with { GamePort = 0, WebPort = 0, DataFolder = null };
            _server = new Host(_serverOptions);
        }

        _serverOptions = _serverOptions with { GamePort = _server.GamePort, WebPort = _server.WebPort };
    }

    public void StopServer()
    {
        _server?.Dispose();
        _server = null;
    }

    public void Dispose()
    {
        StopServer();
        if (_passingFolder is not null)
        {
            Directory.Delete(_passingFolder, recursive: true);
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

    /// <summary>Runs on from the next time that the zone's clocks show an hour.</summary>
    private sealed class ShiftedClock(int hour, int zoneHours) : TimeProvider
    {
        private readonly TimeSpan _shift = TimeSpan.FromHours((hour - DateTime.UtcNow.AddHours(zoneHours).Hour + 24) % 24);

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + _shift;
    }
}
