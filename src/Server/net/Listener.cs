using System.Net;
using System.Net.Sockets;
using Shared;
using ProtocolType = Shared.ProtocolType;

namespace Server;

/// <summary>Takes connections and runs each until it ends.</summary>
internal sealed class Listener : IDisposable
{
    private readonly ServerOptions options;
    private readonly World world;
    private readonly Socket socket;
    private readonly Dictionary<Session, Task> sessions = [];

    public Listener(ServerOptions options, World world)
    {
        (this.options, this.world) = (options, world);
        socket = new Socket(options.Address.AddressFamily, SocketType.Stream, System.Net.Sockets.ProtocolType.Tcp);
        socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, true);
        socket.Bind(new IPEndPoint(options.Address, options.GamePort));
        socket.Listen();
        Port = ((IPEndPoint)socket.LocalEndPoint!).Port;
        _ = Accept();
    }

    public int Port { get; }

    /// <summary>Ends all sessions, each after its last answer.</summary>
    public void Dispose()
    {
        socket.Dispose();
        Task[] running;
        lock (sessions)
        {
            running = [.. sessions.Values];
            foreach (var session in sessions.Keys)
            {
                session.Close();
            }
        }

        Task.WaitAll(running, TimeSpan.FromSeconds(1));
    }

    private async Task Accept()
    {
        try
        {
            while (true)
            {
                Begin(await socket.AcceptAsync());
            }
        }
        catch (Exception ended) when (ended is SocketException or ObjectDisposedException)
        {
            // The listener was closed.
        }
    }

    private void Begin(Socket client)
    {
        client.NoDelay = true;
        var address = ((IPEndPoint)client.RemoteEndPoint!).Address.ToString();
        var session = new Session(client, address, options.Limits, options.Clock);
        lock (sessions)
        {
            var full = sessions.Count >= options.Limits.Sessions || sessions.Keys.Count(other => other.Address == address) >= options.Limits.SessionsPerAddress;
            sessions.Add(session, Run(session, full));
        }
    }

    private async Task Run(Session session, bool full)
    {
        await Task.Yield();
        string end;
        try
        {
            if (full)
            {
                session.Send(FrameCodec.Encode((int)ProtocolType.N_SC_SERVER_BUSY, 0, []));
                session.Close();
            }

            var writing = session.Write(options.Delay);
            end = full ? "refused: too many sessions" : await session.Receive(world.Take);
            session.Close();
            await writing;
        }
        catch (Exception broken) when (broken is SocketException or ObjectDisposedException)
        {
            end = broken.Message;
        }

        options.Log($"{session.Address} {end}");
        await world.Leave(session);
        session.Dispose();
        lock (sessions)
        {
            sessions.Remove(session);
        }
    }
}
