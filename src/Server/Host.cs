using System.Net.Sockets;

namespace Server;

/// <summary>A running game server: the whole of it, for a program or a test to start and stop.</summary>
public sealed class Host : IDisposable
{
    private const int RestartTries = 20;

    private static readonly TimeSpan _restartPause = TimeSpan.FromMilliseconds(100);

    // What runs, the last to start on top.
    private readonly Stack<Action> _stops = [];
    private readonly ServerOptions _options;
    private readonly DataFolder? _folder;
    private readonly Database _database;
    private Listener _listener = null!;

    /// <exception cref="DataFolderTakenException">Another server keeps its players there.</exception>
    /// <exception cref="StoreException">The players can't be kept there now.</exception>
    public Host(ServerOptions options)
    {
        if (!options.IsLocal && string.IsNullOrEmpty(options.LoginSecret))
        {
            throw new InvalidOperationException("A server that other machines can reach needs a login secret.");
        }

        _options = options;
        try
        {
            _folder = options.DataFolder is null ? null : new DataFolder(options.DataFolder);
            _database = new Database(_folder);
            Start(options);
        }
        catch (Exception failure)
        {
            Dispose();
            if (failure is not DataFolderTakenException && options.DataFolder is { } folder
                && StoreException.TroubleOf(failure) is { } trouble)
            {
                throw new StoreException(trouble, folder, failure);
            }

            throw;
        }
    }

    public int GamePort { get; private set; }

    public int WebPort { get; private set; }

    /// <summary>The world's hours from universal time, which the client must be told in its settings.</summary>
    public double ZoneHours { get; private set; }

    internal World World { get; private set; } = null!;

    /// <inheritdoc cref="World.Speak"/>
    public void Speak(string language) => World.Speak(language);

    /// <summary>Stops, and starts again on the same store and ports; a test can turn its clock in between.</summary>
    public void Restart(Action? meanwhile = null)
    {
        Stop();
        meanwhile?.Invoke();

        // A port may be held a moment longer: by a process that another thread is just starting, or by a passing connection.
        for (var triesLeft = RestartTries; ; Thread.Sleep(_restartPause))
        {
            try
            {
                Start(_options with { GamePort = GamePort, WebPort = WebPort });
                return;
            }
            catch (SocketException) when (--triesLeft > 0)
            {
                Stop();
            }
        }
    }

    /// <summary>
    /// For a client in this process that keeps step with the server. Once everything that it has sent is here, waits until the
    /// world has handled it and gives the number of bytes sent to the client so far; null before that.
    /// </summary>
    public long? Settle(int clientPort, long sent)
    {
        if (_stops.Count == 0 || _listener.SessionOf(clientPort) is not { } session || session.Taken < sent)
        {
            return null;
        }

        World.Ask(static _ => { });
        return session.Given;
    }

    /// <summary>Whether the world has been told that this client is gone.</summary>
    public bool HasLeft(int clientPort) => _stops.Count == 0 || _listener.SessionOf(clientPort) is null or { HasLeft: true };

    /// <summary>Returns when all that is due by now has been done, whether anybody is connected or not.</summary>
    public void RunDue()
    {
        if (_stops.Count > 0)
        {
            World.Ask(static _ => { });
        }
    }

    /// <summary>Ends the sessions, saves and closes.</summary>
    public void Dispose()
    {
        Stop();
        _database?.Dispose();
        _folder?.Dispose();
    }

    private void Start(ServerOptions options)
    {
        World = Keep(new World(options, _database));
        World.Start();
        if (World.Unsaved is { } failure)
        {
            throw new IOException(failure.Message, failure);
        }

        ZoneHours = World.ZoneHours;
        _listener = Keep(new Listener(options, World));
        GamePort = _listener.Port;
        _stops.Push(() => World.Ask(Login.LeaveAll));
        WebPort = Keep(new WebServer(options, World, GamePort)).Port;
        _folder?.Announce(WebPort, ZoneHours, GamePort, !options.IsLocal);
    }

    private void Stop()
    {
        while (_stops.TryPop(out var stop))
        {
            stop();
        }
    }

    private T Keep<T>(T part)
        where T : IDisposable
    {
        _stops.Push(part.Dispose);
        return part;
    }
}
