namespace Client;

/// <summary>Game servers and the gateways that lead to them.</summary>
public class ServerGroupInfo
{
    private const int TooBusy = 10;

    public int m_iGroupID;
    public List<CGameServerInfo> m_kGameServerInfo = [];
    public List<CCMMServerInfo> m_kCMMServerInfo = [];

    /// <summary>The first of those with the lowest state.</summary>
    public CCMMServerInfo? BestGateway() =>
        m_kCMMServerInfo.Where(static g => g.m_iState < TooBusy).MinBy(static g => g.m_iState);

    public void Clear()
    {
        m_iGroupID = 0;
        m_kGameServerInfo.Clear();
        m_kCMMServerInfo.Clear();
    }
}
