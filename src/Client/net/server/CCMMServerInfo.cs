namespace Client;

/// <summary>A gateway: it takes the connections for every game server of its group.</summary>
public class CCMMServerInfo
{
    public int m_iServerID;
    public string m_strIP = "";
    public int m_iPort;

    /// <summary>How busy it is: the lowest is taken, but none from 10 on.</summary>
    public int m_iState;

    public void Clear() => (m_iServerID, m_strIP, m_iPort, m_iState) = (0, "", 0, 0);
}
