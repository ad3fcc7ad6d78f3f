namespace Server;

/// <summary>A running game server: the whole of it, for a program or a test to start and stop.</summary>
public sealed class Host : IDisposable
{
    private readonly Database database;
    private readonly Listener listener;
    private readonly WebServer web;
    private readonly World world;

    public Host(ServerOptions options)
    {
        if (!System.Net.IPAddress.IsLoopback(options.Address) && string.IsNullOrEmpty(options.LoginSecret))
        {
            throw new InvalidOperationException("A server that other machines can reach needs a login secret.");
        }

        database = new Database(options.DataFolder);
        world = new World(options, database);
        world.Start();
        listener = new Listener(options, world);
        web = new WebServer(options, world, listener.Port);
    }

    public int GamePort => listener.Port;

    public int WebPort => web.Port;

    /// <summary>Ends the sessions, saves and closes.</summary>
    public void Dispose()
    {
        web.Dispose();
        world.Ask(Login.LeaveAll);
        listener.Dispose();
        world.Stop();
        database.Dispose();
    }
}
