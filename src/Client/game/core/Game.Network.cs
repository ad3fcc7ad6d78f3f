namespace Client;

public partial class Game
{
    public NetConnector? m_kConnector;
    public NetReciever? m_kReciever;
    public NetSender? m_kSender;

    /// <summary>The server's clock when the waiting for a new connection began; 0 while there is none.</summary>
    public ulong m_iWaitTime;

    public ulong m_iWaitStep;

    /// <summary>Set by the socket's thread; the frame loop acts on it.</summary>
    public volatile bool _resetRequested;

    public bool IsNetInitialized { get; set; }

    public NetSender? GetNetMsgSender() => m_kSender;

    public NetConnector? GetConnector() => m_kConnector;

    public void InitNetModule()
    {
        if (IsNetInitialized)
        {
            return;
        }

        m_kConnector = new NetConnector();
        m_kReciever = new NetReciever();
        m_kConnector.SetReciever(m_kReciever);
        m_kSender = new NetSender();
        m_kSender.SetConnector(m_kConnector);
        IsNetInitialized = true;
    }

    public void NetUpdate()
    {
        if (IsNetInitialized)
        {
            m_kConnector!.Update();
            m_kReciever!.Update();
            m_kSender!.Update();
        }
    }

    /// <summary>Comes from the socket's thread, so it only leaves a mark.</summary>
    public void OnConnectionLost()
    {
        m_iWaitTime = 0;
        m_iWaitStep = 0;
        _resetRequested = true;
    }

    /// <summary>Logs out; no notice of a lost connection follows.</summary>
    public void Disconnect()
    {
        m_kConnector?.Logout();
        m_kConnector?.Disconnect();

        // A server that sends a player away closes at once, and the socket has seen that already.
        _resetRequested = false;
        m_iWaitTime = 0;
    }

    public override bool ParseServerInfo(string text)
    {
        SYSServerSystem.Instance().UpdateServerInfo(text, ServerGroupType.SGT_WAN);
        return true;
    }
}
