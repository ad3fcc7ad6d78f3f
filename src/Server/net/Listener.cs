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
    // A client that is sent away keeps one of its address's places for this long, but none of the others': guessing is slow, and
    // clients that come again and again push out nobody who is about to log in.
    private static readonly TimeSpan _afterOneWasSentAway = TimeSpan.FromSeconds(1);

    private readonly List<Socket> _sockets;
    private readonly Dictionary<Session, Task> _sessions = [];
    private long _come;

    public Listener(ServerOptions options, World world)
    {
        (_options, _world) = (options, world);
        _sockets = Listen(options, options.GamePort, "Port");
        Port = ((IPEndPoint)_sockets[0].LocalEndPoint!).Port;
        _sockets.ForEach(socket => _ = Accept(socket));
    }

    public int Port { get; }

    /// <summary>Takes one port, 0 for any free one, at all addresses where the server is reached.</summary>
    public static List<Socket> Listen(ServerOptions options, int port, string name)
    {
        // The owner's own game looks for the server on this machine.
        List<IPAddress> addresses = [options.Address];
        if (!options.IsLocal && !options.Address.Equals(IPAddress.Any))
        {
            addresses.Add(IPAddress.Loopback);
        }

        var sockets = new List<Socket>();
        try
        {
            foreach (var address in addresses)
            {
                var socket = new Socket(address.AddressFamily, SocketType.Stream, System.Net.Sockets.ProtocolType.Tcp);
                sockets.Add(socket);
                socket.Bind(new IPEndPoint(address, port));
                socket.Listen();
                port = ((IPEndPoint)socket.LocalEndPoint!).Port;
            }

            return sockets;
        }
        catch (SocketException taken)
        {
            sockets.ForEach(static socket => socket.Dispose());
            throw new SocketException(taken.ErrorCode, $"{name} {port}: {taken.Message}");
        }
    }

    /// <summary>Ends all sessions, each after its last answer.</summary>
    public void Dispose()
    {
        _sockets.ForEach(static socket => socket.Dispose());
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

    private async Task Accept(Socket socket)
    {
        while (!socket.SafeHandle.IsClosed)
        {
            Socket? client = null;
            try
            {
                Begin(client = await socket.AcceptAsync());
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
            // A refused client takes no place either, or its own next try would find that taken.
            var seated = _sessions.Keys.Where(static other => !other.IsRefused && !other.IsLost).ToList();
            var full = seated.Count(other => other.Address == address) >= _options.Limits.SessionsPerAddress;
            if (!full && seated.Count(static other => !other.IsSentAway) >= _options.Limits.Sessions)
            {
                // A player logs in at once. Whoever only holds a place makes way, the first to come before the others.
                var idle = seated.Where(static other => other.OnlyHoldsAPlace).MinBy(static other => other.Number);
                full = idle is null;
                if (idle is not null)
                {
                    idle.IsSentAway = true;
                    idle.Refuse();
                }
            }

            var session = new Session(client, address, _options.Limits, _options.Clock)
            {
                Port = remote.Port,
                Number = ++_come,
                IsRefused = full,
            };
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
                session.Refuse();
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

        // A client that has logged in is no stranger.
        (session.User.Length > 0 ? _options.Log : _options.LogForStrangers)($"{session.Address} {end}");
        await _world.Leave(session);
        session.HasLeft = true;
        session.Dispose();
        if (session.IsSentAway)
        {
            await Task.Delay(_afterOneWasSentAway);
        }

        lock (_sessions)
        {
            _sessions.Remove(session);
        }
    }
}
