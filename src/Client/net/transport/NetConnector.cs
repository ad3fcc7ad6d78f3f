using System.Net.Sockets;
using Engine;
using Shared;

namespace Client;

/// <summary>
/// The connection to the game server: it reads on a worker thread and writes on the main thread. The receiver's lock
/// also guards which socket is the current one, so a read of an earlier connection can't disturb the next.
/// </summary>
public partial class NetConnector
{
    private const int ConnectSeconds = 5;
    private const int SendMilliseconds = 5000;
    private const int WaitForRoomMilliseconds = 10;
    private const float SilentSeconds = 10;

    /// <summary>A longer frame means that the game stalled or the machine slept, and says nothing about the line.</summary>
    private const float LongestSilentFrame = 1;

    /// <summary>Fits into the receiver's buffer beside the longest half frame.</summary>
    private const int ReadPiece = 64 * 1024;

    private volatile Socket m_kSocket = NewSocket();
    private NetReciever? m_kReciever;
    private volatile bool m_bConnect;
    private volatile bool m_bPDisconnect;
    private float m_fLastMsgSendTime = -1;
    private float _silence;
    private long _heard;

    /// <summary>Counts the connections.</summary>
    internal int Line { get; private set; }

    public void SetReciever(NetReciever rReciever) => m_kReciever = rReciever;

    public bool IsConnected() => m_bConnect;

    public bool ConnectHost(string strIP, int nPort)
    {
        if (m_kSocket.Connected)
        {
            return true;
        }

        EngineLog.Info($"连接服务器 ConnectHost: {strIP} {nPort}");
        Socket socket = m_kSocket;
        try
        {
            using CancellationTokenSource patience = new(TimeSpan.FromSeconds(ConnectSeconds));
            Task.Run(() => socket.ConnectAsync(strIP, nPort, patience.Token).AsTask()).GetAwaiter().GetResult();
        }
        catch (Exception failure) when (failure is SocketException or OperationCanceledException or ArgumentException)
        {
            // A socket that failed to connect may not be tried again.
            TakeNewSocket();
            socket.Dispose();
            return false;
        }

        m_kReciever?.ForgetIncompleteFrame();
        m_kReciever?.ForgetLate();
        BeginCounting(socket.LocalEndPoint!);
        m_bConnect = true;
        m_bPDisconnect = false;
        Line++;
        _silence = 0;
        _ = DoRead(socket);
        return true;
    }

    /// <summary>Closes the connection at the client's wish; its loss is not reported.</summary>
    public void Disconnect()
    {
        m_bConnect = false;
        m_bPDisconnect = true;
        m_kReciever?.ForgetLate();
        Socket socket = m_kSocket;
        TakeNewSocket();
        try
        {
            // Unlike closing, this still delivers what was sent last. It also ends the read, which closes the socket.
            socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            socket.Dispose();
        }
    }

    public void Logout()
    {
        // The server answers by closing, perhaps before the client does.
        m_bPDisconnect = true;
        SYSServerSystem.Instance().LoginOutServer();
    }

    public void Send(byte[] sendBuf, int iSize)
    {
        if (!m_bConnect)
        {
            return;
        }

        Socket socket = m_kSocket;
        if (!socket.Connected)
        {
            EngineLog.Error("Can not send message. net close");
            m_bConnect = false;
            return;
        }

        try
        {
            for (int sent = 0; sent < iSize;)
            {
                sent += socket.Send(sendBuf, sent, iSize - sent, SocketFlags.None);
            }

            m_fLastMsgSendTime = FrameTime.RealNow;
            m_nSendTotalBytes += iSize;
            _sentOnLine += iSize;
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            // Half a frame may be out, so nothing may follow it. Closing wakes the read, which reports the loss.
            m_bConnect = false;
            socket.Dispose();
        }
    }

    public void Update()
    {
        HeartBeat();
        WatchSilence();
        rateLog();
    }

    public void LogBin(byte[] sendBuf) =>
        EngineLog.Info("SendMsg Detail " + string.Concat(sendBuf.Select(part => $" {part:X2}")));

    private void HeartBeat()
    {
        if (m_fLastMsgSendTime >= 0 && FrameTime.RealNow - m_fLastMsgSendTime > NetworkDef.ms_fHeartBeatTime)
        {
            Send(FrameCodec.Encode((int)Shared.ProtocolType.CS_HEART_BEAT, (uint)(Game.Instance()?.m_iUID ?? 0), []),
                FrameCodec.HeaderLength);
        }
    }

    /// <summary>
    /// A line can die unnoticed. After a silence the server is asked for its time; if that doesn't come either, the line counts
    /// as lost. While the game loads it doesn't listen, so its silence says nothing.
    /// </summary>
    private void WatchSilence()
    {
        long heard = Volatile.Read(ref _receivedOnLine);
        if (!m_bConnect || heard != _heard || m_kReciever?.HasRoom(ReadPiece) == false || Game.Instance() is { m_bLoadingScene: true })
        {
            (_heard, _silence) = (heard, 0);
            return;
        }

        bool hasAsked = _silence >= SilentSeconds;
        _silence += MathF.Min(FrameTime.RealDelta, LongestSilentFrame);
        if (_silence >= 2 * SilentSeconds)
        {
            // Closing wakes the read, which reports the loss.
            m_bConnect = false;
            m_kSocket.Dispose();
        }
        else if (_silence >= SilentSeconds && !hasAsked)
        {
            Game.Instance()?.GetNetMsgSender()?.Send(null, Shared.ProtocolType.CS_TIME_SYNC);
        }
    }

    private async Task DoRead(Socket socket)
    {
        // Each connection has a buffer of its own: a read of the last one may still be ending.
        NetBuffer m_kReadBuffer = new();
        try
        {
            while (true)
            {
                m_kReadBuffer.m_nBytes = await socket.ReceiveAsync(m_kReadBuffer.m_bytes.AsMemory(0, ReadPiece), SocketFlags.None)
                    .ConfigureAwait(false);
                if (m_kReadBuffer.m_nBytes == 0)
                {
                    break;
                }

                // Bytes left out would spoil every later frame. While the game loads, the server has to wait instead.
                while (m_kReciever?.HasRoom(m_kReadBuffer.m_nBytes) == false && socket == m_kSocket)
                {
                    await Task.Delay(WaitForRoomMilliseconds).ConfigureAwait(false);
                }

                if (!Take(socket, m_kReadBuffer))
                {
                    break;
                }
            }
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException or OperationCanceledException)
        {
            // The connection is gone; what that means is decided below.
        }

        OnDisconncet(socket);
        socket.Dispose();
    }

    private bool Take(Socket socket, NetBuffer chunk)
    {
        lock (Gate)
        {
            if (socket != m_kSocket)
            {
                return false;
            }

            m_nRecTotalBytes += chunk.m_nBytes;
            m_kReciever?.CopyBuffer(chunk);
            Interlocked.Add(ref _receivedOnLine, chunk.m_nBytes);
            return true;
        }
    }

    private void OnDisconncet(Socket socket)
    {
        lock (Gate)
        {
            if (socket != m_kSocket)
            {
                return;
            }

            // A player who leaves by himself isn't told of the loss.
            if (!m_bPDisconnect)
            {
                EngineLog.Error("server closed");
            }

            m_bConnect = false;
            TakeNewSocket();
        }

        if (!m_bPDisconnect)
        {
            Game.Instance()?.OnConnectionLost();
        }
    }

    private object Gate => m_kReciever?.m_kLock ?? this;

    private void TakeNewSocket()
    {
        lock (Gate)
        {
            m_kSocket = NewSocket();
        }
    }

    private static Socket NewSocket() =>
        new(SocketType.Stream, System.Net.Sockets.ProtocolType.Tcp) { NoDelay = true, SendTimeout = SendMilliseconds };
}
