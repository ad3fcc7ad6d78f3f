using System.Globalization;

namespace Client;

public partial class SYSServerSystem
{
    private const int ShownNumbers = 1000;

    public ConnectInfo m_kDefaultLANConnect = new();
    public ConnectInfo m_kDefaultWANConnect = new();
    public ConnectInfo m_kSelectConnect = new();
    public readonly List<ConnectInfo> m_ConnectList = [];

    public void Init()
    {
        DefaultServerId = "";
        m_kDefaultLANConnect = Default(ServerGroupType.SGT_LAN, "LAN321", Data?.LanGameServerDefaultId,
            Data?.LanGameServerDefaultIp, Data?.LanGameServerDefaultPort);
        m_kDefaultWANConnect = Default(ServerGroupType.SGT_WAN, "WAN", Data?.WanGameServerDefaultId, Data?.WanGameServerDefaultIp,
            Data?.WanGameServerDefaultPort);

        ConfigSystem settings = ConfigSystem.Instance();
        int last = settings.GetInt(ConfigSystem.ConfigType.Account_GameServerID);
        m_kSelectConnect = last < 1 ? m_kDefaultWANConnect : new ConnectInfo
        {
            m_iGameServerID = last,
            m_strIP = settings.GetString(ConfigSystem.ConfigType.Account_IP),
            m_iPort = settings.GetInt(ConfigSystem.ConfigType.Account_port),
            m_strConnectName = settings.GetString(ConfigSystem.ConfigType.Account_ConnectName),
            m_iType = settings.GetInt(ConfigSystem.ConfigType.Account_ConnectType),
        };
    }

    public int GetEntryServerID() => m_kSelectConnect.m_iGameServerID;

    public ConnectInfo GetSelectConnectInfo() => m_kSelectConnect;

    /// <summary>
    /// Gives the chosen server the gateway that is now the best;
    /// without any the default connection takes its place.
    /// </summary>
    public ConnectInfo UpdateSelectConnectInfo()
    {
        int server = m_kSelectConnect.m_iGameServerID;
        bool found = false;
        foreach (ServerGroupInfo group in server > 0 ? GetGroupInfo(m_kSelectConnect.m_iType) ?? [] : [])
        {
            if (group.m_kGameServerInfo.Exists(s => s.m_iServerID == server) && group.BestGateway() is { } gateway)
            {
                (m_kSelectConnect.m_strIP, m_kSelectConnect.m_iPort) = (gateway.m_strIP, gateway.m_iPort);
                found = true;
            }
        }

        if (!found)
        {
            m_kSelectConnect = (ServerGroupType)m_kSelectConnect.m_iType switch
            {
                ServerGroupType.SGT_LAN => m_kDefaultLANConnect,
                ServerGroupType.SGT_WAN => m_kDefaultWANConnect,
                _ => m_kSelectConnect,
            };
        }

        return m_kSelectConnect;
    }

    /// <summary>What the player can choose from: the default connections, then every server that has a free gateway.</summary>
    public List<ConnectInfo> GetNewConnectList()
    {
        m_ConnectList.Clear();
        m_ConnectList.Add(m_kDefaultWANConnect);
        m_ConnectList.Add(m_kDefaultLANConnect);
        AddServers(m_WANServerGroupInfo, ServerGroupType.SGT_WAN, "WAN", m_kDefaultWANConnect);
        AddServers(m_LANServerGroupInfo, ServerGroupType.SGT_LAN, "LAN", m_kDefaultLANConnect);
        return m_ConnectList;
    }

    public void SetSelectConnectInfo(int index)
    {
        if (Offered().ElementAtOrDefault(index) is { } chosen)
        {
            m_kSelectConnect = chosen;
        }
    }

    public void SetSelectConnectInfo(string serverID)
    {
        List<ConnectInfo> offered = Offered();
        if (int.TryParse(serverID, CultureInfo.InvariantCulture, out int id)
            && offered.FindLast(c => c.m_iGameServerID == id) is { } chosen)
        {
            m_kSelectConnect = chosen;
        }
    }

    public bool ConnectServer()
    {
        ConnectInfo target = UpdateSelectConnectInfo();
        return Game.Instance()?.GetConnector()?.ConnectHost(target.m_strIP, target.m_iPort) ?? false;
    }

    private static ConnectInfo Default(ServerGroupType type, string name, int? id, string? address, int? port) => new()
    {
        m_iGameServerID = id ?? 0,
        m_strIP = address ?? "",
        m_iPort = port ?? 0,
        m_strConnectName = name,
        m_iType = (int)type,
    };

    private List<ConnectInfo> Offered() => m_ConnectList.Count > 0 ? m_ConnectList : GetNewConnectList();

    private void AddServers(List<ServerGroupInfo> groups, ServerGroupType type, string name, ConnectInfo already)
    {
        foreach (ServerGroupInfo group in groups)
        {
            if (group.BestGateway() is not { } gateway)
            {
                continue;
            }

            foreach (int id in group.m_kGameServerInfo.Select(static s => s.m_iServerID)
                .Where(id => id != already.m_iGameServerID))
            {
                m_ConnectList.Add(new ConnectInfo
                {
                    m_iGameServerID = id,
                    m_strIP = gateway.m_strIP,
                    m_iPort = gateway.m_iPort,
                    m_iState = gateway.m_iState,
                    m_strConnectName = name + Id(id % ShownNumbers),
                    m_iType = (int)type,
                });
            }
        }
    }
}
