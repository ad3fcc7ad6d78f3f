using System.Globalization;
using Client.Tests.ui;
using Engine;
using Shared;
using TVG;
using Widgets;
using Xunit;

namespace Client.Tests.game;

public sealed class LoginScreenTests : WindowTest
{
    private const int UsChannel = 1600;

    [Theory]
    [InlineData("de-DE", ELanguage.en)]
    [InlineData("zh-CN", ELanguage.zh_CN)]
    public void AFirstStartSpeaksWhatThePlayerCanRead(string system, ELanguage expected)
    {
        var own = CultureInfo.CurrentUICulture;
        CultureInfo.CurrentUICulture = new CultureInfo(system);
        Prefs.DeleteAll();
        Assert.Equal(expected, Game.Data!.GetCurrentLanguage(true));
        CultureInfo.CurrentUICulture = own;
    }

    [Fact]
    public void TheListOfServersKnowsItsTimeZoneAndShowsAReviewerAllServers()
    {
        Game.GetSdk()!.Data.ChannelType = UsChannel;
        Game.Data!.RuntimeEnvironment = "Review";
        ConfigSystem.Instance().SetInt(ConfigSystem.ConfigType.TimeZone, (int)ETimeZone.ETZ_Unit);
        ConfigSystem.Instance().SetInt(ConfigSystem.ConfigType.Login_PlatformAreaID, 2);
        Game.ParseServerInfo(
            """{"ServerGroupList":{"Array":[{"GroupID":1,"GameServer":[{"ID":1},{"ID":2,"Area":1}]}]},"ServerNames":{"1":"Willowford","2":"Mill"}}""");
        var start = ResourceMgr.SyncLoadResource("ForceBuildIn/UI_GameInit_Prefab", true, false)!.Get<UIGameInit>()!;
        Tick();
        ConstString.InitStrings(); // the boot is over
        start.m_kLoginView.SetActive(true);
        var list = start.m_kLoginView.GetBelow<UIServerList>(true)!;
        list.SetData();
        Tick(3);
        Assert.Equal(("button_1", "button_2"), (list.m_kSprZone01.Sprite, list.m_kSprZone02.Sprite));

        MessageHelper.Broadcast(MessageName.MN_CC_ServerlistUpdate);
        Tick();
        Assert.Equal(["Willowford", "Mill"],
            list.m_kServerBase.GetAllBelow<UIServerItem>().Select(static row => row.m_kLabPartionName.text));
    }

    [Fact]
    public void TheBubbleHasItsTipAtOnceAlsoWhereFramesAreSlow()
    {
        var start = ResourceMgr.SyncLoadResource("ForceBuildIn/UI_GameInit_Prefab", true, false)!.Get<UIGameInit>()!;
        Tick(4, 0.2f);
        Assert.NotEmpty(start.m_kLabContent.text);
        Assert.NotNull(start.m_kLabContent.Owner.Get<TextTyper>());
    }

    [Theory]
    [InlineData("ForceBuildIn/UI_ANN_Prefab")]
    [InlineData("ForceBuildIn/UI_Accounts_Prefab")]
    public void NothingDriftsBehindWhatIsRead(string dialog)
    {
        var start = ResourceMgr.SyncLoadResource("ForceBuildIn/UI_GameInit_Prefab", true, false)!.Get<UIGameInit>()!;
        Tick();
        ConstString.InitStrings(); // the boot is over
        start.m_kLoginView.SetActive(true);
        Tick(3);
        var petals =
            new SceneObject("Petals", start.m_kLoginView.GetBelow<UILoginReciever>()!.m_kFxBg.Transform).Add<Emitter>();
        Tick(3);
        Assert.True(petals.Emitting);

        var opened = ResourceMgr.SyncLoadResource(dialog, true, false);
        Tick(3);
        Assert.False(petals.Emitting);
        Scenes.Destroy(opened);
        Tick(3);
        Assert.True(petals.Emitting);
    }

    [Theory]
    [InlineData(ProtocolType.N_SC_VESION_ERROR, "VesionError")]
    [InlineData(ProtocolType.N_SC_SERVER_BUSY, "ServerBusyError")]
    public void AServerThatLetsNobodyInSaysWhyAndLeavesTheScreenFree(ProtocolType refusal, string why)
    {
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg(0, 0, 15);
        Tick(3);
        Assert.NotEmpty(Scenes.All<UIBaffle>());

        // The server hangs up at once.
        Game.OnConnectionLost();
        Receive(refusal, new velmorprotocol.GameEvent());
        Tick(3);
        Assert.Equal(ConstString.Lan(why), SYSInfoSystem.Instance()._toasts.Last().Text);
        Assert.Empty(Scenes.All<UIBaffle>());
        Assert.False(Manager.IsConfirmAskUIOpen());
    }
}
