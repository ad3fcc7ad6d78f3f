using System.Collections;
using System.Reflection;
using Client;
using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Workshop.Tests.start;

/// <summary>From the login screen into the city, and out again.</summary>
public sealed class RoadTests : RoadTest
{
    [Fact]
    public void ANewPlayerMakesAnAccountAndACharacter()
    {
        Accounts.Picked = null;
        Start();
        PassAnnouncement();
        Until("the accounts", () => UIFinger.CanTap("m_kBtnNew"));
        GameLoop.Input.Type("no blanks");
        Tap("m_kBtnNew");
        Assert.Equal("no blanks", UIFinger.Find("UILocalAccounts.m_kName")!.Get<UITextInput>()!.value);
        Assert.False(Game.GetSdk()!.IsLogined());
        Fill("UILocalAccounts.m_kName", "reed_07");
        Tap("m_kBtnNew");
        Tap("m_kBtnLogin");

        // Even while he is still coming, the back key leads to the others and not out of the game.
        Tap("m_kBtnChar[1]");
        PressBack();
        PressBack();
        Assert.False(UIManager.Instance().IsConfirmAskUIOpen());

        Tap("m_kBtnChar[1]");
        Tap("m_kBtnReturn");
        Tap("m_kBtnChar[4]");
        Read("Bone-Setter");
        var dealt = Scenes.All<UICharacterSelect>().Single().m_kCharName.value;
        Assert.Contains(CSVName.Instance().m_kItems.Values, row =>
            row.strFemaleName.Length > 0 && dealt.EndsWith(row.strFemaleName, StringComparison.OrdinalIgnoreCase));
        (string Name, string Invite, string Refusal)[] wrong =
        [
            ("A", "", "CharacterNameError1"), ("Ji An", "", "InvalidName"), ("Reed", "123H", "UI_Invite_ID_ERROOR"),
            ("Demo", "", "PlayerNameExsit"),
        ];
        foreach (var (name, invite, refusal) in wrong)
        {
            Name(name, invite);
            Read(ConstString.Lan(refusal));
        }

        Name(" Reed ", "123g");
        Reach("city");
        Assert.Equal((4, "Reed"), (PlayerData.Instance().GetCharAvatarID(), PlayerData.Instance().GetPlayerName()));

        static void Name(string name, string invite)
        {
            var screen = Scenes.All<UICharacterSelect>().Single();
            (screen.m_kCharName.value, screen.m_kInvite.value) = (name, invite);
            Tap("m_kBtnNameInputOK");
        }
    }

    [Fact]
    public void AfterALogoutAnotherAccountEntersAndEveryHandlerStandsOnce()
    {
        Accounts.Picked = "early";
        Start();
        EnterCity();
        var handlers = Handlers();
        Assert.True(handlers.Count > 56);

        Accounts.Picked = "demo";
        OpenSettings();
        Tap("UICommoneWindow1Item[1].m_kSpriteBg");
        Tap("UI_Config_Btn03");
        EnterCity();

        Assert.Equal("Demo", PlayerData.Instance().GetPlayerName());
        Assert.Equal(1, PlayerData.Instance().GetDataDirtyFlag(DataTypeIndex.DTI_User));
        Assert.Equal(handlers.Where(IsSystem), Handlers().Where(IsSystem));

        // What windows listen to depends on the player.
        static bool IsSystem(string handler) => !handler.Contains(" Client.UI", StringComparison.Ordinal);
    }

    [Fact]
    public void SettingsTakeEffectAndAnotherLanguageStartsTheGameAnew()
    {
        Start();
        EnterCity();
        OpenSettings();
        var challenges = PlayerData.Instance().GetReservedInt32Value(4);
        Tap("m_kBtnMusicSwitch");
        Tap("m_kBtnEffectMiddle");
        Tap("m_kBtnRemoteChallenge");
        Until("the server's answer", () => PlayerData.Instance().GetReservedInt32Value(4) == 1 - challenges);
        Assert.Equal((false, QualityLevel.Medium), (Game.IsMusicOn, QualityManager.CurrentQualityLevel));

        Tap("UILanguageItem[1].m_kSpriteChosen");
        Tap("m_confirmBtn");
        Read("公告");
        PassAnnouncement();

        // Chinese players have to agree first, and the account is still there.
        Tap("m_kBtnLogin");
        Tap("btnOK");
        Assert.Equal(0, Prefs.Int("PrivacyAccess"));
        Tap("btnClickAgree");
        Tap("btnOK");
        Tap("m_kBtnLogin");
        Reach("city");
        Assert.Equal("demo", Game.GetSdk()!.Data.SdkUId);
    }

    [Fact]
    public void ARefusedLoginIsToldAndLeavesTheScreenFree()
    {
        Accounts.Picked = "barred";
        Start();
        PassAnnouncement();
        Tap("m_kBtnLogin");
        Read(ConstString.Lan("UI_LOGIN_PLAYER_BANNED"));
        Assert.True(UIFinger.CanTap("m_kBtnLogout"));
        Until("the end of the connection", () => !Game.GetConnector()!.IsConnected());
        Wait(0.5f);
        Assert.Equal(0UL, Game.m_iWaitTime);

        Accounts.Picked = "demo";
        Tap("m_kBtnLogout");
        Read("demo");
        StopServer();
        Tap("m_kBtnLogin");
        Read("6001");
        StartServer();
        Tap("m_kBtnLogin");
        Reach("city");
    }

    [Fact]
    public void ALostConnectionLeadsToTheReconnectButtonAndBack()
    {
        Start();
        EnterCity();

        // As in a duel of the country war, which leads back to its map.
        SYSCupCountrySystem.Instance().SetPVPFlag(true);
        Game.GetConnector()!.Disconnect();
        Game.OnConnectionLost();
        StopServer();
        Read(ConstString.Lan("UI_SWITH_ACCOUNT"));
        Assert.NotEqual(ELevel.LVL_Disconnection, Game.GetCurScene());

        Game.m_iWaitTime -= 15;
        Tap("m_kConnectBtn");
        Read(ConstString.Lan("UI_Disconnect_Notice02"));
        StartServer();
        Tap("m_kConnectBtn");
        Reach("city");
        Assert.Equal(1, SYSLogin.Instance().m_nLoginType);
        Assert.False(SYSCupCountrySystem.Instance().GetPVPFlag());
    }

    /// <summary>As when a second game takes the world over. A slow frame can end before the loss is noticed.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void WhoeverLostAServerThatIsBackReturnsByHimself(bool hasNoticed, bool hasWaited)
    {
        Start();
        EnterCity();
        StopServer();
        if (hasNoticed)
        {
            Read(ConstString.Lan("UI_SWITH_ACCOUNT"));
        }

        if (hasWaited)
        {
            Game.m_iWaitTime -= 15;
            Until("the way back", () => UIFinger.CanTap("m_kConnectBtn"));
        }

        StartServer();
        Game.ComesBackByItself = true;
        Reach("city");
        Assert.False(Game.ComesBackByItself);
    }

    /// <summary>The last server's answer to his login is read only after the next one is there.</summary>
    [Fact]
    public void WhoeverWasJustLoggingInReturnsByHimselfToo()
    {
        Start();
        EnterCity();
        StopServer();
        StartServer();
        Game.ComesBackByItself = true;
        Game.OnLoginSuccessed();
        Reach("city");
    }

    [Fact]
    public void APlayerWhomTheServerSendsAwayHasLostNoConnection()
    {
        Start();
        EnterCity();
        UIManager.Instance().m_kLastShowUI = FULLSCREENUI.UI_Arena_Info;
        SendAway();
        Until("the start scene", () => Game.GetCurScene() == ELevel.LVL_Start);
        Assert.Equal(0UL, Game.m_iWaitTime);
        Read(ConstString.Lan("KickPlayer"));

        // The next player isn't shown the window of this one.
        Assert.Equal(FULLSCREENUI.UI_MAIN, UIManager.Instance().m_kLastShowUI);
    }

    /// <summary>When the patience ends, the scene waits for the server behind its loading screen or is still loading.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASceneThatTheServerLeavesAloneEndsAtTheReconnectButton(bool isLoading)
    {
        Start();
        EnterCity();
        StopServer();
        Read(ConstString.Lan("UI_SWITH_ACCOUNT"));
        Tap("m_cancelBtn");
        Read(ConstString.Lan("UI_Disconnect_Waiting"));

        Game.LoadScene(ELevel.LVL_Junying, false, false, 0);
        Until("the end of the load", () => Game.m_bLoadingScene == isLoading);
        Game.m_iWaitTime -= 15;
        Until("the way back", () => UIFinger.CanTap("m_kConnectBtn"));
        Assert.False(Says(ConstString.Lan("UI_Disconnect_Waiting")));
        Assert.False(Game.IsLoadingScene());
    }

    [Fact]
    public void ALogoutInTheMiddleOfALoadStillReachesTheLoginScreen()
    {
        Start();
        EnterCity();
        Game.LoadScene(ELevel.LVL_Junying, false, false, 0);
        Game.PostLogout();
        EnterCity();
    }

    /// <summary>An event can refuse to open its window, which would end this.</summary>
    [Fact]
    public void AnEventIsJoinedAgainOnlyOnceAfterItsBattle()
    {
        Start();
        EnterCity();
        UIManager.Instance().m_kLastShowUI = FULLSCREENUI.UI_Activity_RichCardInfo;
        Game.LoadScene(ELevel.LVL_Junying, false, false, 0);
        Reach("city");
        Assert.Equal(FULLSCREENUI.UI_MAIN, UIManager.Instance().m_kLastShowUI);
    }

    [Fact]
    public void TheBackKeyClosesWhatLiesInFrontBeforeItAsksToQuit()
    {
        Start();
        Reach("login");
        PressBack();
        Assert.Empty(Scenes.All<UIAnn>());

        Until("the characters", () => SYSServerSystem.Instance().GetServerCharDetail().Count > 0);
        Tap("m_kBtnSelectServer");
        Tap("m_kBtnAccount");
        Read("Demo");
        PressBack();
        Assert.Empty(Scenes.All<UIServerList>());
        Assert.False(UIManager.Instance().IsConfirmAskUIOpen());

        PressBack();
        Read(ConstString.Lan("ConfirmExit"));
    }

    private static void OpenSettings() => UIManager.Instance().ShowUI(FULLSCREENUI.UI_CONFIG, 0, 0);

    /// <summary>Who listens to server messages, server events and events of the client.</summary>
    private static List<string> Handlers()
    {
        const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic;
        static IEnumerable<string> Of(string name, object? value) => value switch
        {
            Delegate handler => [$"{name} {handler.Method.DeclaringType}.{handler.Method.Name}"],
            IDictionary table => table.Keys.Cast<object>().SelectMany(key => Of($"{name} {key}", table[key])),
            IEnumerable list => list.Cast<object>().SelectMany(item => Of(name, item)),
            _ when value?.GetType().DeclaringType == typeof(MessageDispatcher) =>
                value.GetType().GetFields(Any | BindingFlags.Instance).SelectMany(field => Of(name, field.GetValue(value))),
            _ => [],
        };
        return [.. new[] { typeof(MessageDispatcher), typeof(MessageHelper) }.SelectMany(type =>
            type.GetFields(Any | BindingFlags.Static)).SelectMany(field => Of(field.Name, field.GetValue(null))).Order()];
    }
}
