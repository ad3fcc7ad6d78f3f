using Engine;
using Xunit;

namespace Client.Tests.net;

public sealed class ServerListTests : ClientTest
{
    private const string List = """
        {"ServerGroupList":{"Array":[
          {"GroupID":1,"GameServer":[{"ID":"3","StartTime":"2026-01-01 00:00:00","Area":"x"},{"ID":1005,"StartTime":"","Area":2},{ID:0}],
           "CMMServer":[{"IP":"a.example","Port":1,"State":3},{"IP":"b.example","Port":"2","State":1},{"IP":"c.example","Port":3,"State":1}]},
          {"GroupID":2,"GameServer":[{"ID":3}],"CMMServer":[{"IP":"d.example","Port":4,"State":10}]}]},
         "ServerNames":{"3":"\u68a8 \"Old\" Orchard",1005:Mill},"ServerStates":{"3":1,"1005":"busy"},"DefaultServerId":3,
         "ResourceUrlList":{"2":"http://late.example","1":"http:\/\/res.example"},"run_mode":"","AnnouncementUrl":"http://ann.example/x/old.txt","InstallationDownloadUrl":"http://get.example"}
        """;

    private readonly SYSServerSystem _servers;

    public ServerListTests()
    {
        Game.Data!.WanGameServerDefaultId = 7;
        Game.Data.WanGameServerDefaultIp = "default.example";
        _servers = SYSServerSystem.Instance();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TakesOverTheList(bool asJson)
    {
        SYSServerSystem.IsJson = asJson;
        string text = asJson ? List.Replace("ID:0", "\"ID\":0").Replace("1005:Mill", "\"1005\":\"Mill\"") : List;
        Assert.True(Game.ParseServerInfo(text));
        Assert.Equal(("梨 \"Old\" Orchard", "Mill", ""),
            (_servers.GetServerNameByID(3), _servers.GetServerNameByID(1005), _servers.GetServerNameByID(4)));
        Assert.Equal((1, 0, "3"),
            (_servers.GetServerState()!["3"], _servers.GetServerState()!["1005"], _servers.DefaultServerId));
        Assert.Equal((0, 2), (_servers.GetServerPlatformAreaId()["3"], _servers.GetServerPlatformAreaId()["1005"]));
        Assert.Equal(("http://res.example/Android/", "http://ann.example/x/ol_-1_ann.txt", "http://get.example"),
            (Game.Data!.AssetBundleUrl, Game.Data.AnnouncementUrl, Game.Data.InstallationUrl));
        Assert.Contains("重复的服务器id----3", Logs);

        // A later list renews the groups, not the names.
        Game.ParseServerInfo("""{"ServerGroupList":{"Array":[{"GroupID":9}]},"ServerNames":{"3":"New"}}""");
        Assert.Equal(("梨 \"Old\" Orchard", 9),
            (_servers.GetServerNameByID(3), Assert.Single(_servers.m_WANServerGroupInfo).m_iGroupID));
        Game.ParseServerInfo("""{"ServerGroupList":{},"ServerNames":{"8":"Lost"}}""");
        Assert.Empty(_servers.m_WANServerGroupInfo);
        Assert.Equal("", _servers.GetServerNameByID(8));
    }

    [Fact]
    public void CountsTheDaysThatAServerIsOpen()
    {
        Game.ParseServerInfo(List);
        UT_TimeSystem.Instance().m_uiServerTime = DateTimeEx.ToTimestamp("2026|1|11|12|0|0");
        UT_TimeSystem.Instance().m_kNowTimeBase = Device.Clock.GetUtcNow().LocalDateTime;
        Assert.InRange(_servers.GetServerOpenDayByID(3), 9, 11);

        // One without a start in the list, and one that isn't listed.
        Assert.Equal((0, 0), (_servers.GetServerOpenDayByID(1005), _servers.GetServerOpenDayByID(4)));
        UT_TimeSystem.Release();
    }

    [Fact]
    public void ReadsTheOldForm()
    {
        Game.ParseServerInfo(
            """{"Array":[{"GroupID":1,"GameServer":[{"ID":3}]}]}||{"server":{"3":"Mill"}}||http://res.example||||{"serverstate":{"3":2}}||||||http://ann.example""");
        Assert.Equal(("Mill", 2, "", "http://ann.example", null), (
            _servers.GetServerNameByID(3), _servers.GetServerState()!["3"], _servers.DefaultServerId, Game.Data!.AnnouncementUrl,
            Game.Data.ResourceRelativeUrl));
    }

    [Theory]
    [InlineData("{ServerGroupList:{Array:[{GroupID:x}]},ServerNames:{}}")]
    [InlineData("{ServerGroupList:{Array:[{GroupID:1,GameServer:[{}]}]},ServerNames:{}}")]
    [InlineData("{ServerGroupList:{Array:[{GroupID:1},ServerNames:{}}")]
    [InlineData("{\"ServerGroupList\":\"ServerNames")]
    public void BrokenListsAreErrors(string text) => Assert.Throws<FormatException>(() => Game.ParseServerInfo(text));

    [Fact]
    public void ChoosesTheFreestGateway()
    {
        Game.ParseServerInfo(List);
        Assert.Equal(["WAN", "LAN321", "WAN3", "WAN5"], _servers.GetNewConnectList().Select(static c => c.m_strConnectName));
        _servers.SetSelectConnectInfo("x");
        Assert.Equal(7, _servers.GetEntryServerID());
        _servers.SetSelectConnectInfo("3");
        _servers.m_WANServerGroupInfo[0].m_kCMMServerInfo[0].m_iState = 0;
        Assert.Equal(("a.example", 1), (_servers.UpdateSelectConnectInfo().m_strIP, _servers.GetSelectConnectInfo().m_iPort));

        _servers.m_WANServerGroupInfo[0].m_kCMMServerInfo.ForEach(static g => g.m_iState = 10);
        Assert.Equal("default.example", _servers.UpdateSelectConnectInfo().m_strIP);
        Assert.Equal(7, _servers.GetEntryServerID());
    }

    [Fact]
    public void ComesBackToTheLastServer()
    {
        ConfigSystem settings = ConfigSystem.Instance();
        settings.SetInt(ConfigSystem.ConfigType.Account_GameServerID, 12);
        settings.SetString(ConfigSystem.ConfigType.Account_IP, "last.example");
        settings.SetInt(ConfigSystem.ConfigType.Account_ConnectType, 5);
        _servers.Init();
        Assert.Equal((12, "last.example"), (_servers.GetEntryServerID(), _servers.UpdateSelectConnectInfo().m_strIP));
    }
}
