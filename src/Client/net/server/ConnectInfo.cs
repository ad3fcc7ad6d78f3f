namespace Client;

/// <summary>A game server's address, as it can be connected to.</summary>
public class ConnectInfo
{
    public int m_iGameServerID;
    public string m_strIP = "";
    public int m_iPort;
    public int m_iState;
    public string m_strConnectName = "";
    public int m_iType;
}
