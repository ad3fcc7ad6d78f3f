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

    private volatile Socket m_kSocket = NewSocket();
    private NetReciever? m_kReciever;
    private volatile bool m_bConnect;
    private volatile bool m_bPDisconnect;
    private float m_fLastMsgSendTime = -1;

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
            Replace(socket);
            return false;
        }

        m_kReciever?.ForgetIncompleteFrame();
        m_bConnect = true;
        m_bPDisconnect = false;
        _ = DoRead(socket);
        return true;
    }

    /// <summary>Closes the connection at the client's wish; its loss is not reported.</summary>
    public void Disconnect()
    {
        m_bConnect = false;
        m_bPDisconnect = true;
        Replace(m_kSocket);
    }

    public void Logout() => SYSServerSystem.Instance().LoginOutServer();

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
        rateLog();
    }

    public void LogBin(byte[] sendBuf) => EngineLog.Info("SendMsg Detail " + string.Concat(sendBuf.Select(part => $" {part:X2}")));

    private void HeartBeat()
    {
        if (m_fLastMsgSendTime >= 0 && FrameTime.RealNow - m_fLastMsgSendTime > NetworkDef.ms_fHeartBeatTime)
        {
            Send(FrameCodec.Encode((int)Shared.ProtocolType.CS_HEART_BEAT, (uint)(Game.Instance()?.m_iUID ?? 0), []), FrameCodec.HeaderLength);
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
                m_kReadBuffer.m_nBytes = await socket.ReceiveAsync(m_kReadBuffer.m_bytes, SocketFlags.None).ConfigureAwait(false);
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

            EngineLog.Error("server closed");
            m_bConnect = false;
            Replace(socket);
        }

        if (!m_bPDisconnect)
        {
            Game.Instance()?.OnConnectionLost();
        }
    }

    private object Gate => m_kReciever?.m_kLock ?? this;

    private void Replace(Socket old)
    {
        lock (Gate)
        {
            m_kSocket = NewSocket();
        }

        old.Dispose();
    }

    private static Socket NewSocket() => new(SocketType.Stream, System.Net.Sockets.ProtocolType.Tcp) { NoDelay = true, SendTimeout = SendMilliseconds };
}
