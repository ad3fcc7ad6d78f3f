namespace Server;

/// <summary>A running game server: the whole of it, for a program or a test to start and stop.</summary>
public sealed class Host : IDisposable
{
    // What runs, the last to start on top.
    private readonly Stack<Action> _stops = [];
    private readonly World _world;
    private readonly Listener _listener;

    /// <exception cref="DataFolderTakenException">Another server keeps its players there.</exception>
    public Host(ServerOptions options)
    {
        if (!options.IsLocal && string.IsNullOrEmpty(options.LoginSecret))
        {
            throw new InvalidOperationException("A server that other machines can reach needs a login secret.");
        }

        try
        {
            var folder = options.DataFolder is null ? null : Keep(new DataFolder(options.DataFolder));
            var world = _world = Keep(new World(options, Keep(new Database(folder))));
            world.Start();
            _listener = Keep(new Listener(options, world));
            GamePort = _listener.Port;
            _stops.Push(() => world.Ask(Login.LeaveAll));
            WebPort = Keep(new WebServer(options, world, GamePort)).Port;
            folder?.Announce(WebPort);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public int GamePort { get; }

    public int WebPort { get; }

    /// <summary>
    /// For a client in this process that keeps step. Once all that it has sent is here, waits for the world to deal with it and
    /// tells how many bytes the client has been sent in all; null before that.
    /// </summary>
    public long? Settle(int clientPort, long sent)
    {
        if (_stops.Count == 0 || _listener.SessionOf(clientPort) is not { } session || session.Taken < sent)
        {
            return null;
        }

        _world.Ask(static _ => { });
        return session.Given;
    }

    /// <summary>Ends the sessions, saves and closes.</summary>
    public void Dispose()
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
