using System.Net.Sockets;
using Client;
using Engine;
using Server;
using Shared;

namespace Desktop;

/// <summary>The game with all that it needs on one machine: its server and the accounts to log in with.</summary>
public sealed class LocalGame : IDisposable
{
    private const int RouteHour = 10;
    private const int RouteZoneHours = 8;
    private const int LooksAtAStart = 10;

    private static readonly TimeSpan _lookAfterFirst = TimeSpan.FromSeconds(.5);

    private readonly PassingFolder? _passingFolder;
    private readonly Options _options;
    private readonly Task _starting;
    private ServerOptions _serverOptions;
    private Host? _server;
    private System.Threading.Timer? _heir;
    private volatile bool _isOver;
    private int _looks;

    /// <summary>Starts the server while the window is being opened.</summary>
    public LocalGame(Options options)
    {
        _options = options;
        Device.PackageFolder = Device.PersistentFolder = PlayFolder.Path;
        _serverOptions = new ServerOptions
        {
            DataFolder = Path.Combine(PlayFolder.Path, "server"),
            LoginSecret = Environment.GetEnvironmentVariable("LOGIN_SECRET"),
            Log = EngineLog.File is { } log ? log.WriteLine : Console.WriteLine,
        };
        if (options.Route is not null)
        {
            _passingFolder = new PassingFolder(options.Device);
            Device.PackageFolder = Device.PersistentFolder = _passingFolder.Device;
            _serverOptions = _serverOptions with
            {
                DataFolder = _passingFolder.Server,
                GamePort = OfRoute(),
                WebPort = OfRoute(),
                Seed = options.Seed,
                Fault = EngineLog.Error,
                Log = LogOfRoute,
            };
            Prefs.InMemory = options.Device is null;
            if (Prefs.InMemory)
            {
                Prefs.DeleteAll();
            }
        }

        if (options.InSteps)
        {
            Engine.Chance.Seed = options.Seed;
            Device.Clock = FrameClock.At(options.Hour ?? RouteHour, RouteZoneHours);
            _serverOptions =
                _serverOptions with { Clock = Device.Clock, ZoneHours = RouteZoneHours, Limits = SessionLimits.InStep };
        }
        else if (options.Hour is { } hour)
        {
            _serverOptions = _serverOptions with { Clock = new ShiftedClock(hour, _serverOptions.ZoneHours) };
        }

        if (options.Language is { } language)
        {
            Prefs.Set("CURRENT_LOCALE", (int)language);
        }

        if (IsUnattended && options.Account is null)
        {
            // A picture of the demo account as it was designed, whatever was played here before.
            _serverOptions = _serverOptions with { DataFolder = null, GamePort = 0, WebPort = 0 };
        }

        _serverOptions = _serverOptions with { Language = Spoken };
        _starting = Task.Run(StartAtLast);
        WebCall.Detour = ToOwnServer;
    }

    /// <summary>Why the server couldn't start when that was last tried.</summary>
    public StoreException? Obstacle { get; private set; }

    private static string Spoken => TextBundles.Readable($"{(ELanguage)Prefs.Int("CURRENT_LOCALE", (int)ELanguage.en)}");

    private bool IsUnattended => _options is { Offscreen: true, Route: null };

    /// <summary>Starts the game, once the window is up.</summary>
    public void Begin()
    {
        foreach (var (key, value) in _options.Launch.Concat(_options.Route?.Launch ?? []))
        {
            GameData.Overrides[key] = value;
        }

        var launch = new GameData();
        launch.SupportedLanguages.ForEach(LendLists);
        var accounts = new LocalAccounts
        {
            Picked = _options.Account ?? (IsUnattended ? "demo" : null),
            Channel = launch.Channel,
            HasFacebook = launch.HasFacebook,
            PictureFolder = _passingFolder is null ? null : Path.Combine(_passingFolder.Device, "pictures"),
        };

        NativeBridge.Current = accounts;

        // The content build has already put everything where an unpacked package would lie.
        Prefs.Set("EXTRACTED", launch.BuildInVersion);
        new SceneObject("GameEntry").Add<GameEntry>();
        while (Task.WaitAny([_starting], _lookAfterFirst) < 0 && Obstacle is null)
        {
        }

        if (_starting.IsCompleted)
        {
            KnowServer();
        }
        else
        {
            TellObstacle(() => _starting.IsCompleted ? null : Obstacle, KnowServer);
        }

        if (GameData.Overrides.ContainsKey("Developer"))
        {
            DeveloperDevice.Mark();
        }

        if (IsUnattended && _options.Until is not (null or "title" or "login"))
        {
            Guest.Send();
        }

        void KnowServer()
        {
            try
            {
                _starting.GetAwaiter().GetResult();
            }
            catch (InvalidDataException unreadable)
            {
                throw new DisplayException(unreadable.Message);
            }

            accounts.IsSecond = _server is null;
            if (PlaysHere(launch))
            {
                UT_IniConfigSystem.Overrides[("TimeZone", "zone")] = FormattableString.Invariant($"{_serverOptions.ZoneHours}");
            }
        }
    }

    private static void TellObstacle(Func<StoreException?> obstacle, Action then)
    {
        var teller = new SceneObject("Obstacle");
        Scenes.Keep(teller);
        teller.Add<ObstacleDialog>().Watch(obstacle, then);
    }

    private void StartAtLast()
    {
        for (StartServer(); Obstacle is not null && !_isOver; StartServer())
        {
            Thread.Sleep(_lookAfterFirst);
        }
    }

    /// <summary>
    /// Systems give outgoing connections higher ports, and might take one to which a stopped server wants to come back.
    /// </summary>
    private static int OfRoute() => Random.Shared.Next(10_000, 32_000);

    /// <summary>
    /// After a stop it comes back where it was. A second game on this machine joins the server of the first,
    /// and takes the world over when the first is closed.
    /// </summary>
    public void StartServer()
    {
        try
        {
            _server ??= Start();
            _serverOptions =
                _serverOptions with { GamePort = _server.GamePort, WebPort = _server.WebPort, ZoneHours = _server.ZoneHours };
            Obstacle = null;
            if (_heir is not null)
            {
                _heir.Dispose();
                _heir = null;

                // The game may notice only later that the line of the last server has ended.
                if (Client.Game.Instance() is { } game && PlaysHere(game.Data))
                {
                    game.ComesBackByItself = true;
                }
            }
        }
        catch (DataFolderTakenException first) when (first.WebPort is { } port)
        {
            // The same ports: the players of the other games come back to them.
            _serverOptions = _serverOptions with { GamePort = first.GamePort, WebPort = port, ZoneHours = first.ZoneHours };
            Obstacle = null;
            if (!first.IsOpen)
            {
                _heir ??= new(_ => GameLoop.Post(StartServer));
                _heir.Change(_lookAfterFirst, Timeout.InfiniteTimeSpan);
            }
        }
        catch (DataFolderTakenException) when (_heir is not null)
        {
            // Another game was quicker to take the world over, and is only just starting.
            _heir.Change(_lookAfterFirst, Timeout.InfiniteTimeSpan);
        }
        catch (DataFolderTakenException) when (_looks++ < LooksAtAStart && !_isOver)
        {
            // It is only just starting.
            Thread.Sleep(_lookAfterFirst);
            StartServer();
        }
        catch (DataFolderTakenException taken)
        {
            // A command that reads the players' data has no port to join, and the window can't stand still until it ends.
            Obstacle = new StoreException(StoreTrouble.Locked, _serverOptions.DataFolder!, taken);
        }
        catch (StoreException failure)
        {
            if (Obstacle?.Trouble != failure.Trouble)
            {
                EngineLog.Warning(failure.Message);
            }

            var isNew = Obstacle is null;
            Obstacle = failure;
            if (_heir is not null)
            {
                // The first game is gone, and nobody else would try again.
                _heir.Change(_lookAfterFirst, Timeout.InfiniteTimeSpan);
                if (isNew)
                {
                    TellObstacle(() => Obstacle, static () => { });
                }
            }
        }

        Host Start()
        {
            try
            {
                return new Host(_serverOptions);
            }
            catch (SocketException)
            {
                // Another program has the usual ports.
                return new Host(_serverOptions with { GamePort = 0, WebPort = 0 });
            }
        }
    }

    /// <summary>Waits for the server's answers to all that the game has asked.</summary>
    public void CatchUp()
    {
        NetConnector.CatchUp(Client.Game.Instance()?.GetConnector(), (port, sent) => _server?.Settle(port, sent),
            port => _server?.HasLeft(port) != false);
        _server?.RunDue();
    }

    /// <summary>As if the network had failed: no word from either end.</summary>
    public static void CutLine()
    {
        Client.Game.Instance()?.GetConnector()?.Disconnect();
        Client.Game.Instance()?.OnConnectionLost();
    }

    public void StopServer()
    {
        _server?.Dispose();
        _server = null;
    }

    public void Dispose()
    {
        _isOver = true;
        WebCall.Detour = null;
        UT_IniConfigSystem.Overrides.Clear();
        GameData.Overrides.Clear();
        Task.WaitAny(_starting);
        _heir?.Dispose();
        StopServer();
        _passingFolder?.Dispose();
    }

    /// <summary>
    /// An edition can have a language for which the content has no lists of its own:
    /// it gets those of another language that its readers can read, or else the general ones.
    /// </summary>
    private static void LendLists(ELanguage language)
    {
        var readable = TextBundles.Readable($"{language}");
        TVG.PathProvider own = new(Device.PackageFolder, null, $"{language}"),
            general = new(Device.PackageFolder, null, readable == $"{language}" ? null : readable);
        if (!File.Exists(Path.Combine(PlayFolder.BuiltIn, Path.GetFileName(own.UabListPath))) && File.Exists(general.UabListPath))
        {
            File.Copy(general.UabListPath, own.UabListPath, overwrite: true);
            File.Copy(general.CodeListPath, own.CodeListPath, overwrite: true);
        }
    }

    private static void LogOfRoute(string line)
    {
        if (line.StartsWith(ServerOptions.UsageLine, StringComparison.Ordinal))
        {
            EngineLog.Error($"A command was not understood; {line}");
        }
        else
        {
            Console.WriteLine(line);
        }
    }

    /// <summary>Launch data can name the server of another machine.</summary>
    private static bool PlaysHere(GameData? launch) =>
        Uri.TryCreate(launch?.EntranceUrl, UriKind.Absolute, out var entrance) && IsOwnServer(entrance);

    private static bool IsOwnServer(Uri address) => address.IsLoopback && address.Port == ServerOptions.UsualWebPort;

    /// <summary>Launch data and settings name the usual port; which one the server got is known when it has started.</summary>
    private Uri ToOwnServer(Uri address)
    {
        if (!IsOwnServer(address))
        {
            return address;
        }

        Task.WaitAny(_starting);
        if (_serverOptions.Language != Spoken)
        {
            // The player has chosen another language since; every boot passes here.
            _serverOptions = _serverOptions with { Language = Spoken };
            _server?.Speak(Spoken);
        }

        return new UriBuilder(address) { Port = _serverOptions.WebPort }.Uri;
    }

    /// <summary>Runs on from another hour of today: a day that it reached too early would begin again later.</summary>
    private sealed class ShiftedClock(int hour, double zoneHours) : TimeProvider
    {
        private readonly TimeSpan _shift = TimeSpan.FromHours(hour - DateTime.UtcNow.AddHours(zoneHours).Hour);

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + _shift;
    }
}
