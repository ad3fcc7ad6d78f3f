using System.Net;
using System.Net.Sockets;
using Shared;

namespace Client.Tests.net;

/// <summary>A server that sends what a test wants and keeps what it receives.</summary>
internal sealed class LoopbackServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private Socket? _peer;

    public LoopbackServer() => _listener.Start();

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    public static byte[] Frame(int id, params byte[] body) => FrameCodec.Encode(id, 0, body);

    public void Accept()
    {
        _peer = _listener.AcceptSocket();
        _peer.NoDelay = true;
    }

    public void Send(params byte[] bytes) => _peer!.Send(bytes);

    public byte[] Read(int count)
    {
        byte[] bytes = new byte[count];
        _peer!.ReceiveTimeout = 60_000;
        for (int got = 0; got < count;)
        {
            got += _peer.Receive(bytes, got, count - got, SocketFlags.None) is var n and > 0
                ? n
                : throw new EndOfStreamException();
        }

        return bytes;
    }

    public void HangUp() => _peer!.Dispose();

    public void Dispose()
    {
        _peer?.Dispose();
        _listener.Dispose();
    }
}
