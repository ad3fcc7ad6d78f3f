using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;
using Shared;
using ProtocolType = Shared.ProtocolType;

namespace Server;

/// <summary>Takes connections and runs each until it ends.</summary>
internal sealed class Listener : IDisposable
{
    private readonly ServerOptions _options;
    private readonly World _world;
    private readonly Socket _socket;
    private readonly Dictionary<Session, Task> _sessions = [];

    public Listener(ServerOptions options, World world)
    {
        (_options, _world) = (options, world);
        _socket = new Socket(options.Address.AddressFamily, SocketType.Stream, System.Net.Sockets.ProtocolType.Tcp);
        try
        {
            _socket.Bind(new IPEndPoint(options.Address, options.GamePort));
            _socket.Listen();
        }
        catch (SocketException taken)
        {
            _socket.Dispose();
            throw new SocketException(taken.ErrorCode, $"Port {options.GamePort}: {taken.Message}");
        }

        Port = ((IPEndPoint)_socket.LocalEndPoint!).Port;
        _ = Accept();
    }

    public int Port { get; }

    /// <summary>Ends all sessions, each after its last answer.</summary>
    public void Dispose()
    {
        _socket.Dispose();
        Task[] running;
        lock (_sessions)
        {
            running = [.. _sessions.Values];
            foreach (var session in _sessions.Keys)
            {
                session.Close();
            }
        }

        Task.WaitAll(running, TimeSpan.FromSeconds(2));
    }

    public Session? SessionOf(int clientPort)
    {
        lock (_sessions)
        {
            return _sessions.Keys.FirstOrDefault(session => session.Port == clientPort);
        }
    }

    private async Task Accept()
    {
        while (!_socket.SafeHandle.IsClosed)
        {
            Socket? client = null;
            try
            {
                Begin(client = await _socket.AcceptAsync());
            }
            catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
            {
                // The listener was closed, or a client was gone before it was taken; the next one must get in all the same.
                client?.Dispose();
                await Task.Delay(TimeSpan.FromMilliseconds(10));
            }
        }
    }

    private void Begin(Socket client)
    {
        client.NoDelay = true;
        var remote = (IPEndPoint)client.RemoteEndPoint!;
        var address = remote.Address.ToString();
        lock (_sessions)
        {
            // Who is refused takes no place either, or his own next try would find it taken.
            var seated = _sessions.Keys.Where(static other => !other.IsRefused).ToList();
            var full = seated.Count >= _options.Limits.Sessions
                || seated.Count(other => other.Address == address) >= _options.Limits.SessionsPerAddress;
            var session = new Session(client, address, _options.Limits, _options.Clock) { Port = remote.Port, IsRefused = full };
            _sessions.Add(session, Run(session));
        }
    }

    private async Task Run(Session session)
    {
        await Task.Yield();
        string end;
        try
        {
            if (session.IsRefused)
            {
                session.Send(FrameCodec.Encode((int)ProtocolType.N_SC_SERVER_BUSY, 0, []));
                session.Close();
            }

            var writing = session.Write(_options.Delay);
            end = session.IsRefused ? "refused: too many sessions" : await session.Receive(_world.Take);
            session.Close();
            await writing;
        }
        catch (Exception broken) when (broken is SocketException or ObjectDisposedException or OperationCanceledException
            or ChannelClosedException)
        {
            end = broken.Message;
        }

        _options.Log($"{session.Address} {end}");
        await _world.Leave(session);
        session.Dispose();
        lock (_sessions)
        {
            _sessions.Remove(session);
        }
    }
}
