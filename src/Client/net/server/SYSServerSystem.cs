using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// The game servers that the client knows of. Here: their names, states and the player's own one; in the other files:
/// reading the lists, choosing a gateway, the account's characters.
/// </summary>
public partial class SYSServerSystem
{
    private const int FillerValue = 123456789;

    public static SYSServerSystem? ms_kInstance;

    /// <summary>Set when the entrance endpoint answers with one standard JSON object.</summary>
    public static bool IsJson;

    /// <summary>The client runs in the developers' network.</summary>
    public bool BeConnectLan;

    public int m_iRealServerID;
    public string strDefaultAnnName = "";

    public readonly List<ServerGroupInfo> m_LANServerGroupInfo = [];
    public readonly List<ServerGroupInfo> m_WANServerGroupInfo = [];
    public readonly Dictionary<string, string> m_dServerName = [];
    public readonly Dictionary<string, int> m_dServerState = [];
    public readonly Dictionary<string, string> m_dServerStartTime = [];
    public readonly Dictionary<string, int> m_dServerPlatformAreaId = [];

    /// <summary>The server that the list suggests.</summary>
    public string DefaultServerId { get; set; } = "";

    private static GameData? Data => Game.Instance()?.Data;

    public static SYSServerSystem Instance()
    {
        if (ms_kInstance is null)
        {
            ms_kInstance = new SYSServerSystem();
            ms_kInstance.Init();
        }

        return ms_kInstance;
    }

    public Dictionary<string, string> GetServerName() => m_dServerName;

    public string GetServerNameByID(int sid) => m_dServerName.GetValueOrDefault(Id(sid), "");

    public Dictionary<string, int>? GetServerState() => m_dServerState.Count > 0 ? m_dServerState : null;

    public Dictionary<string, int> GetServerPlatformAreaId() => m_dServerPlatformAreaId;

    public List<ServerGroupInfo>? GetGroupInfo(int iType) => (ServerGroupType)iType switch
    {
        ServerGroupType.SGT_LAN => m_LANServerGroupInfo,
        ServerGroupType.SGT_WAN => m_WANServerGroupInfo,
        _ => null,
    };

    /// <summary>Full days since the server opened; 0 before that and when the start is unknown.</summary>
    public int GetServerOpenDayByID(int sid)
    {
        // The list may name a server without its start.
        if (!DateTime.TryParse(m_dServerStartTime.GetValueOrDefault(Id(sid)), CultureInfo.InvariantCulture, out DateTime start))
        {
            return 0;
        }

        ulong opened = SYSInfoSystem.Instance().GetDateTimeAtServerTimeZone(start);
        ulong now = UT_TimeSystem.Instance().GetServerTime();
        return now > opened ? (int)((now - opened) / UT_TimeSystem.SecondsPerDay) : 0;
    }

    public int GetRealServerID() => m_iRealServerID;

    public void SetRealServerID(int iServerID)
    {
        if (iServerID != m_iRealServerID)
        {
            DebugEx.Log("Set real server ID:" + Id(iServerID));
            ConfigSystem.Instance().SetInt(ConfigSystem.ConfigType.Account_RealServerID, iServerID);
            m_iRealServerID = iServerID;
        }
    }

    public void LoginOutServer() =>
        Game.Instance()?.GetNetMsgSender()?.Send(
            new CSLogout { prototype = (int)ProtocolType.CS_LOGOUT, sizetooshort = FillerValue }, ProtocolType.CS_LOGOUT);

    public string GetLanUrl(string name) => $"https://{Data?.LanGameServerDefaultIp}/{name}";

    /// <summary>Channels may have an announcement of their own.</summary>
    public string GetAnnFileName(bool bChannel)
    {
        if (strDefaultAnnName.Length == 0)
        {
            strDefaultAnnName = Data?.AnnouncementFilename ?? "";
        }

        int game = bChannel ? Game.Instance()?.GetSdk()?.GetGameId() ?? -1 : -1;
        return $"ol_{Id(game)}_{strDefaultAnnName}";
    }

    public void ClearServerList()
    {
        m_dServerName.Clear();
        m_dServerState.Clear();
        m_LANServerGroupInfo.Clear();
        m_WANServerGroupInfo.Clear();
        m_ConnectList.Clear();
    }

    private static string Id(int number) => number.ToString(CultureInfo.InvariantCulture);
}
