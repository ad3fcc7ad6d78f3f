using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using TVG;

namespace Client;

public partial class SYSServerSystem
{
    private const int TestChannel = 398;

    private static readonly JsonSerializerOptions _readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Takes over a server list as the entrance endpoint gives it.</summary>
    public void UpdateServerInfo(string strInfo, ServerGroupType Type)
    {
        if (strInfo.Contains("ServerGroupList") && strInfo.Contains("ServerNames"))
        {
            DebugEx.Log("更新服务器数据，使用新方法");
            UpdateServerInfoByNewWay(strInfo, Type);
        }
        else
        {
            DebugEx.Log("更新服务器数据，使用旧方法");
            UpdateServerInfoByOldWay(strInfo, Type);
        }
    }

    private void UpdateServerInfoByNewWay(string info, ServerGroupType type)
    {
        if (GetGroupInfo((int)type) is not { } groups)
        {
            return;
        }

        groups.Clear();
        string text = Utility.HexNumber2Unicode(info);
        if (IsJson)
        {
            text = HttpJSONToStr(text);
        }

        DebugEx.Log("得到了服务器列表" + text);
        LooseJson list = LooseJson.Parse(text);
        if (!ReadGroups(list["ServerGroupList"], groups, true))
        {
            return;
        }

        UpdateServerNames(list["ServerNames"], type);
        if (type == ServerGroupType.SGT_WAN && list["ResourceUrlList"] is { Members: [_, ..] urls })
        {
            Apply(type, "ResourceUrlList", urls.MinBy(static url => url.Key, StringComparer.Ordinal).Value.Text,
                static (data, value) => data.ResourceRelativeUrl = value);
        }

        if (list.TextOf("DefaultServerId") is { Length: > 0 } server)
        {
            DefaultServerId = server;
            Report(type, "DefaultServerId", server);
        }

        UpdateServerStates(list["ServerStates"], type);
        if (list.TextOf("cdn_list") is { Length: > 0 } hosts)
        {
            CdnStrategy.SetCdn(hosts.Split('/'));
            Report(type, "cdn_list", hosts);
        }

        UpdateUrls(list, type);
    }

    /// <summary>The parts of the text, each with its own use, stand between "||".</summary>
    private void UpdateServerInfoByOldWay(string info, ServerGroupType type)
    {
        if (GetGroupInfo((int)type) is not { } groups)
        {
            return;
        }

        groups.Clear();
        string[] parts = info.Split("||");
        if (!ReadGroups(LooseJson.Parse(parts[0]), groups, false))
        {
            return;
        }

        string? Part(int i) => parts.ElementAtOrDefault(i);
        if (Part(1) is { } names)
        {
            UpdateServerNames(LooseJson.Parse(names)["server"], type);
        }

        if (type == ServerGroupType.SGT_WAN && Part(2) is { } url)
        {
            Report(type, "ResourceUrl", url);
        }

        DefaultServerId = Part(3) ?? DefaultServerId;
        if (Part(4) is { } states)
        {
            UpdateServerStates(LooseJson.Parse(states)["serverstate"], type);
        }

        Apply(type, "AnnouncementUrl", Part(7), static (data, value) => data.AnnouncementUrl = value);
        Apply(type, "InstallationUrl", Part(8), static (data, value) => data.InstallationUrl = value);
    }

    /// <summary>
    /// Turns the endpoint's JSON into the form of the lists. Members that hold a list as a text become that list.
    /// </summary>
    private static string HttpJSONToStr(string json)
    {
        using JsonDocument document = JsonDocument.Parse(json);
        StringBuilder text = new("{");
        foreach (JsonProperty member in document.RootElement.EnumerateObject())
        {
            string value = member.Value.ValueKind switch
            {
                JsonValueKind.Null => "",
                JsonValueKind.String when member.Value.GetString()!.TrimStart() is ['{' or '[', ..] inner => inner,
                _ => JsonSerializer.Serialize(member.Value, _readable),
            };
            text.Append(text.Length > 1 ? "," : "").Append(member.Name).Append(':').Append(value);
        }

        return text.Append('}').ToString();
    }

    /// <summary>False when there are none.</summary>
    private bool ReadGroups(LooseJson? list, List<ServerGroupInfo> groups, bool withStart)
    {
        foreach (LooseJson from in list?["Array"]?.Items ?? [])
        {
            ServerGroupInfo group = new() { m_iGroupID = from.Number("GroupID") };
            foreach (LooseJson server in from["GameServer"]?.Items ?? [])
            {
                if (withStart)
                {
                    KeepStart(server);
                }

                if (server.Number("ID") is var id and not 0)
                {
                    group.m_kGameServerInfo.Add(new CGameServerInfo { m_iServerID = id });
                }
            }

            foreach (LooseJson gateway in from["CMMServer"]?.Items ?? [])
            {
                group.m_kCMMServerInfo.Add(new CCMMServerInfo
                {
                    m_strIP = gateway.TextOf("IP"),
                    m_iPort = gateway.Number("Port"),
                    m_iState = gateway.Number("State"),
                });
            }

            groups.Add(group);
        }

        return groups.Count > 0;
    }

    private void KeepStart(LooseJson server)
    {
        string id = server["ID"]?.Text ?? throw new FormatException("A game server of the list has no ID.");
        if (m_dServerStartTime.TryAdd(id, server.TextOf("StartTime")))
        {
            m_dServerPlatformAreaId[id] = WholeOrZero(server.TextOf("Area"));
        }
        else
        {
            DebugEx.Log("重复的服务器id----" + id);
        }
    }

    /// <summary>A server keeps the name that it was first given.</summary>
    private void UpdateServerNames(LooseJson? names, ServerGroupType type)
    {
        foreach ((string id, LooseJson name) in names?.Members ?? [])
        {
            m_dServerName.TryAdd(id, name.Text);
            Report(type, "ServerName " + id, name.Text);
        }
    }

    private void UpdateServerStates(LooseJson? states, ServerGroupType type)
    {
        foreach ((string id, LooseJson state) in states?.Members ?? [])
        {
            m_dServerState.TryAdd(id, WholeOrZero(state.Text));
            Report(type, "ServerState " + id, state.Text);
        }
    }

    private void UpdateUrls(LooseJson list, ServerGroupType type)
    {
        if (Data is not { } data)
        {
            return;
        }

        data.ResourceRootUrl = data.ResourceRelativeUrl;
        string platform = Game.Instance()?.GetSdkBase()?.Data.ChannelType == TestChannel ? "TEST" : Platform.PLATFORM_NAME;
        data.AssetBundleUrl = $"{data.ResourceRootUrl}/{platform}/";
        DebugEx.Log("热更新资源地址 AssetBundleUrl:" + data.AssetBundleUrl);

        Apply(type, "run_mode", list.TextOf("run_mode"), static (to, value) => to.RuntimeEnvironment = value);
        string announcement = list.TextOf("AnnouncementUrl");
        if (announcement.Length > 0)
        {
            string folder = announcement[..(announcement.LastIndexOf('/') + 1)];
            Apply(type, "AnnouncementUrl", folder + GetAnnFileName(false), static (to, value) => to.AnnouncementUrl = value);
            Apply(type, "ChannelAnnouncementUrl", folder + GetAnnFileName(true),
                static (to, value) => to.ChannelAnnouncementUrl = value);
        }
        else if (BeConnectLan)
        {
            Apply(type, "AnnouncementUrl", $"{data.ResourceRootUrl}/{GetAnnFileName(false)}",
                static (to, value) => to.AnnouncementUrl = value);
        }

        Apply(type, "InstallationDownloadUrl", list.TextOf("InstallationDownloadUrl"),
            static (to, value) => to.InstallationUrl = value);
    }

    private static void Apply(ServerGroupType type, string name, string? value, Action<GameData, string> set)
    {
        if (!string.IsNullOrEmpty(value) && Data is { } data)
        {
            set(data, value);
            Report(type, name, value);
        }
    }

    private static void Report(ServerGroupType type, string name, string value) => DebugEx.Log($"{type} {name}:{value}");

    private static int WholeOrZero(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : 0;
}
