namespace Server;

/// <summary>A running game server: the whole of it, for a program or a test to start and stop.</summary>
public sealed class Host : IDisposable
{
    private readonly Database _database;
    private readonly Listener _listener;
    private readonly WebServer _web;
    private readonly World _world;

    public Host(ServerOptions options)
    {
        if (!System.Net.IPAddress.IsLoopback(options.Address) && string.IsNullOrEmpty(options.LoginSecret))
        {
            throw new InvalidOperationException("A server that other machines can reach needs a login secret.");
        }

        _database = new Database(options.DataFolder);
        _world = new World(options, _database);
        _world.Start();
        _listener = new Listener(options, _world);
        _web = new WebServer(options, _world, _listener.Port);
    }

    public int GamePort => _listener.Port;

    public int WebPort => _web.Port;

    /// <summary>Ends the sessions, saves and closes.</summary>
    public void Dispose()
    {
        _web.Dispose();
        _world.Ask(Login.LeaveAll);
        _listener.Dispose();
        _world.Stop();
        _database.Dispose();
    }
}
