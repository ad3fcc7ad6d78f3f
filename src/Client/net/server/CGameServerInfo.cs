namespace Client;

public class CGameServerInfo
{
    public int m_iServerID;

    public void Clear() => m_iServerID = 0;
}
