using System.Text.Json;
using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.sdk;

/// <summary>The screens of the editions against the real server, with the platform that a computer has.</summary>
public sealed class EditionTests : MainScreenTest
{
    private const int Friends = 14;

    private readonly INativeBridge _bridge = NativeBridge.Current;

    private static SYSFriendSystemKK Kakao => SYSFriendSystemKK.Instance();

    private static UIKakaoRanking Ranks => Window<UIKakaoRanking>(FULLSCREENUI.UI_KakaoRank);

    public override void Dispose()
    {
        NativeBridge.Current = _bridge;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void FriendsStandByTheirPowerAndTakeGifts()
    {
        OpenRanks();
        var rows = Ranks.m_kItems.OfType<UIKakaoRankingItem>().ToList();
        var ranks = Kakao.GetFriendRanks()!;
        Assert.Equal(Friends, rows.Count);
        Assert.Equal(ranks.Select(static player => $"Power: {player.maxZhanli:N0}"), rows.Select(static row => row.m_kZhanli.text));
        Assert.Equal(ranks.Select(static player => player.maxZhanli).OrderDescending(),
            ranks.Select(static player => player.maxZhanli));
        Assert.Equal(ranks.Select(static player => player.serverID != 1), rows.Select(static row => row.m_kPrompt.Active));

        var near = Array.FindIndex([.. rows], static row => row.m_kGroup.Active);
        Tap($"UIKakaoRankingItem[{near}].{nameof(UIKakaoRankingItem.m_kSend)}");
        Wait(() => !rows[near].m_kSend.isEnabled);
        Assert.Equal("23: 60", rows[near].m_kSend.m_kLabel!.text);
        Wait(() => Ranks.m_kFriendValue.text == "Friendship: 510");

        // Somebody has sent three, and a player who taps twice isn't told that they are gone.
        var giver = rows.Find(static row => row.m_kGet.m_kLabel!.text == "Claim 3")!;
        var orders = SYSInfoSystem.Instance().GetResourceNum(ERewardType.RT_Junling, 0);
        Ranks.OnGet(giver.m_kGet.Owner);
        Ranks.OnGet(giver.m_kGet.Owner);
        Wait(() => giver.m_kGet.m_kLabel!.text == "Claim 0");
        Wait(() => SYSInfoSystem.Instance().GetResourceNum(ERewardType.RT_Junling, 0) == orders + 15);
        var refusal = ConstString.Lan("UI_KAKAOPROMPT_GETGIFTFAIL");
        Assert.False(Within(5, () => Texts().Any(text => text.Contains(refusal, StringComparison.Ordinal))));
    }

    [Fact]
    public void AskingPausesAndBringsAGift()
    {
        OpenRanks();
        var row = Ranks.m_kItems.OfType<UIKakaoRankingItem>().First(static row =>
            row.m_kGroup.Active && row.m_kGet.m_kLabel!.text == "Claim 0");
        Ranks.OnRequire(row.m_kRequire.Owner);
        Settle();
        Says($"Ask {Kakao.GetFriendAccountByAid(row.account)!.nickname} for a gift?");
        Tap("m_confirmBtn");
        Wait(() => row.m_kGet.m_kLabel!.text == "Claim 1");
        Assert.False(row.m_kRequire.isEnabled);
        Assert.True(Kakao.m_nFlauntTime > 0);
    }

    [Fact]
    public void TheGameRankingMarksThePlayer()
    {
        OpenRanks();
        Tap(nameof(UIKakaoRanking.m_kTabGameFriends));
        Wait(() => Ranks.m_kGameItems.Count > 3);
        Settle();
        var own = SYSRankingSystem.Instance().GetMyRank((int)ERankType.ERT_Zhanli);
        Assert.Equal($"Rank: {own}", Ranks.m_kMyGameRank.text);
        Assert.Equal([$"{own}"],
            Ranks.m_kGameItems.Where(static row => row.m_kName.color != Color.White).Select(static row => row.m_kRank.text));
        Assert.All(Ranks.m_kGameItems.Where(static row => row.Owner.Active),
            static row => Assert.Single(row.m_kHead.GetAllBelow<UIPortraitById>()));
    }

    [Fact]
    public void AnInvitedFriendEarnsTheFirstReward()
    {
        OpenRanks();
        Tap("UIKakaoRanking.m_kInvite");
        var list = Window<UIKakaoFriendList>(FULLSCREENUI.UI_KakaoFriend);
        Wait(() => list.m_lFillers.Count == Asset.sdkFriends.Count);
        Assert.Equal(["1 invited", "3 invited", "5 invited", "10 invited", "20 invited"],
            list.m_kInviteLevel.m_kLabels.Select(static label => label.text));
        Assert.StartsWith("13d ", list.m_kLeftTime.text, StringComparison.Ordinal);
        Assert.DoesNotContain(list.m_kRewardButtons, static button => button.isEnabled);

        // An old phone takes no invitation.
        var old = Asset.sdkFriends.FindIndex(static friend => !friend.supported_device);
        list.OnInviteClick(list.m_lFillers[old].m_kBtnInvite.Owner);
        Settle();
        Says("You cannot invite this friend now.");

        var good = Asset.sdkFriends.FindIndex(static friend => friend.supported_device);
        list.OnInviteClick(list.m_lFillers[good].m_kBtnInvite.Owner);
        Settle();
        Tap("m_confirmBtn");
        Wait(() => list.m_kAccInvite.text == "Friends invited: 1");
        Wait(() => list.m_kRewardButtons[0].isEnabled);
        Assert.Equal("6d 23h 59min", list.m_lFillers[good].m_kBtnInvite.m_kLabel!.text);

        var diamonds = SYSInfoSystem.Instance().GetMoney();
        Tap("m_kRewardButtons[0]");
        Wait(() => SYSInfoSystem.Instance().GetMoney() == diamonds + 30);
        Assert.False(list.m_kRewardButtons[0].isEnabled);
    }

    [Fact]
    public void TheAccountTabSwitchesGiftsOff()
    {
        PlayAs(1000);
        Manager.ShowUI(FULLSCREENUI.UI_CONFIG, 0, 0);
        Settle();
        Window<UIConfig>(FULLSCREENUI.UI_CONFIG).OnChangePanel((int)EConfigUIType.ECUT_SDK);
        Settle();
        var panel = Scenes.All<UIKakaoConfig>().Single();
        Wait(() => panel.m_kPresent.isEnabled);
        Assert.Matches("^Member number:  a[0-9]+$", panel.m_kVipNumber.text);
        Assert.False(Window<UIConfig>(FULLSCREENUI.UI_CONFIG).m_kPanelSDK.m_kGridBaseSDK.Owner.Active);

        Tap(nameof(UIKakaoConfig.m_kPresent));
        Wait(() => !panel.m_kPresent.isEnabled);
        Tap(nameof(UIKakaoConfig.m_kPresent));
        Wait(() => panel.m_kPresent.isEnabled);
    }

    [Fact]
    public void AGeneralIsShownToOneFriendAMinute()
    {
        OpenRanks();

        // The platform is asked again: somebody may have come since the login.
        Asset.friendPlayers.Clear();
        Manager.ShowKakaoFlaunt("hero", "Yan Chiyu", "2446", []);
        var panel = Window<UIKakaoFlaunt>(FULLSCREENUI.UI_KakaoFlaunt);
        Wait(() => panel.m_kFlaunts.Count == Friends);
        Settle();
        Assert.Equal("You got Yan Chiyu! Show it to your friends.", panel.m_kCardName.text);

        panel.OnFlauntClick(panel.m_kFlaunts[0].m_kButton.Owner);
        Tap(nameof(UIKakaoFlaunt.m_kBtnConfirm));
        Wait(() => Kakao.m_nFlauntTime > 0);
        Tick(2);
        Assert.All(panel.m_kFlaunts.Where(static row => row.Owner.Active), static row => Assert.False(row.m_kButton.isEnabled));
        Assert.Matches("^(60|59)s$", panel.m_kFlaunts[0].m_kButton.m_kLabel!.text);
        Tick(610);
        Assert.Equal((true, "Show Off"), (panel.m_kFlaunts[0].m_kButton.isEnabled, panel.m_kFlaunts[0].m_kButton.m_kLabel!.text));

        panel.OnReturn();
        Settle();
        Assert.Equal(FULLSCREENUI.UI_KakaoRank, Manager.GetStackTopUIType());
    }

    [Fact]
    public void LineFriendsGiveAndAreInvited()
    {
        PlayAs(Channels.Line);
        Tap($"UIMain.{nameof(UIMain.m_kBtnLine)}");
        var window = Window<UILineFriend>(FULLSCREENUI.UI_Line);
        Wait(() => window.m_kFriendCount.text == $"Friends: {Friends}");
        Settle();
        Assert.Equal("Gifts received today: 0/10", window.m_kReceiveCount.text);
        var row = Scenes.All<UIKakaoRankingItem>().First(static row => row.Data is not null);
        Tap("UIKakaoRankingItem[0].m_kGet");
        Wait(() => window.m_kReceiveCount.text == "Gifts received today: 1/10");
        Settle();
        Assert.Equal((true, false), (row.m_kSend.isEnabled, row.m_kGet.isEnabled));

        Tap("UILineFriend.m_kBtnInvite");
        Settle();
        Assert.Equal("Friends to invite: 18", window.m_kInviteCount.text);
        Tap("UIKakaoFriendFiller[0].m_kBtnInvite");
        var invited = Scenes.All<UIKakaoFriendFiller>().First(static row => row.Data is not null);
        Wait(() => invited.m_kBtnInvite.m_kLabel!.text == "Invited");
        Tick(5);
        Assert.False(invited.m_kBtnInvite.isEnabled);

        // Ten gifts a day: the buttons of the others go out with the tenth.
        var friends = SYSFriendSystem_Line.Instance();
        foreach (var (place, friend) in friends.GetFriend().friends.Keys.Skip(1).Take(9).ToList().Index())
        {
            friends.ReceiveGift(friend);
            Wait(() => friends.GetFriend().day_received_num == place + 2);
        }

        Wait(() => friends.GetFriend().friends.Values.All(static friend => friend.receive_cooldown != 0));
    }

    [Fact]
    public void ThanksForInvitingAreShownAndGivenOnce()
    {
        PlayAs(0, hasFacebook: true);
        Tap($"UIMain.{nameof(UIMain.m_kBtnFacebook)}");
        Settle();
        var window = Window<UIInvite>(FULLSCREENUI.UI_Invite);
        Assert.Equal(("100", "Invite friends", "ButtoneConfig03"),
            (window.m_kLabelInvite.text, window.m_kLabelBtnInvite.text, window.m_kSpriteBtnInvite.Sprite));
        Tap("UIInvite.m_kBtnInvite");
        Wait(() => window.m_kLabelBtnInvite.text == "Invited");
        Assert.Equal(("ButtoneConfig00", "Share"), (window.m_kSpriteBtnInvite.Sprite, window.m_kLabelBtnShare.text));
        Assert.NotNull(UIFinger.WhyNot("UIInvite.m_kBtnInvite"));
    }

    [Theory]
    [InlineData(1600, false)]
    [InlineData(1650, true)]
    public void OnlyOneUsChannelBindsGoogle(int channel, bool offers)
    {
        PlayAs(channel, hasFacebook: true);
        Manager.ShowUI(FULLSCREENUI.UI_CONFIG, 0, 0);
        Settle();
        var strip = Scenes.All<UISDKPanelUSA>().Single();
        Assert.Equal((offers, true, false), (strip.m_kBtnUSAGoogle.Active, strip.m_kBtnSDK03.Active, strip.m_kBtnSDK01.Active));
        Manager.CloseUI(FULLSCREENUI.UI_CONFIG);

        Tap($"UIMain.{nameof(UIMain.m_kBtnFacebook)}");
        Settle();
        var window = Window<UIUSAFacebook>(FULLSCREENUI.UI_USA_facebook);
        Assert.Equal(["100", "5,000", "10"], window.m_kListLabCount.Select(static label => label.text));
        Tap("UIUSAFacebook.m_kBtnInvite");
        Assert.Equal((false, true), (window.m_kPanelTuiGuang.Active, window.m_kPanelInvite.Active));
        Assert.Equal("Friends invited today: 0", window.m_kLabCount.text);
        Tap("UIUSAFacebook.m_kBtnDoInvite");
        Wait(() => window.m_eState == UIUSAFacebook.EInviteState.EIS_HasInvited);
        Assert.Empty(window.m_kLabCount.text);
    }

    [Fact]
    public void InvitationsAndRewardsCountOnTheirOwnDay()
    {
        PlayAs(1650, hasFacebook: true);
        var window = Manager.ShowUI(FULLSCREENUI.UI_USA_facebook, 0, 0)!.Get<UIUSAFacebook>()!;
        var now = (int)UT_TimeSystem.Instance().GetServerTime();
        Record(3, now, now - 86400);
        Assert.Equal((3, false), (window.GetInvitePlayerCount(), window.IsRewarded()));
        Record(3, now - 86400, now);
        Assert.Equal((0, true), (window.GetInvitePlayerCount(), window.IsRewarded()));

        void Record(params int[] numbers) => Receive(ProtocolType.SC_PLAYER_ACTIVITY_ASSET,
            new ActivityAsset { kActivityAsset = [new() { iID = window.m_nActivityID, iParam = [.. numbers] }] });
    }

    [Fact]
    public void ARatingIsToldOnceAndKept()
    {
        PlayAs(0);
        for (var time = 0; time < 2; time++)
        {
            Manager.ShowUI(FULLSCREENUI.UI_Evaluate, 0, 0);
            Settle();
            Tap("UIEvaluate.m_kBtnCancel");
            Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Evaluate, true));
            Assert.Equal(time * 2, ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.Logic_EvaluateFlag));
            Manager.ShowUI(FULLSCREENUI.UI_Evaluate, 0, 0);
            Settle();
            Tap("UIEvaluate.m_kBtnOK");
            Assert.Equal(2, ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.Logic_EvaluateFlag));
        }
    }

    [Fact]
    public void AnAccountIsTakenOverWithItsPassword()
    {
        PlayAs(1500);
        Game.GetSdk()!.Data.SdkUname = "demo@here";
        Manager.ShowUI(FULLSCREENUI.UI_Inherit_Set, 0, 0);
        Settle();
        var window = Window<UIInheritSet>(FULLSCREENUI.UI_Inherit_Set);
        window.m_kLabID.value = "somebody else";
        Tick(2);
        Assert.Equal("demo", window.m_kLabID.value);
        (window.m_kLabPassword.value, window.m_kLabPasswordConfirm.value) = ("heron", "crane");
        Tap("UIInheritSet.m_kOK");
        Says("The two passwords differ.");
        window.m_kLabPasswordConfirm.value = "heron";
        Tap("UIInheritSet.m_kOK");
        Says("The password is set.");
        Manager.CloseUI(FULLSCREENUI.UI_Inherit_Set);

        // Another device.
        Prefs.DeleteAll();
        Game.GetSdk()!.Data.SdkUId = "";
        Enter("crane", "The id or the password is wrong.");
        Assert.Equal("", Game.GetSdk()!.Data.SdkUId);
        Enter("heron", "Welcome back. The account is yours here too.");
        Assert.Equal("demo", Game.GetSdk()!.Data.SdkUId);

        static void Enter(string password, string answer)
        {
            var panel = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Inherit_Input_Prefab", true, false)!.Get<UIInheritInput>()!;
            Settle();
            Assert.True(UIInheritInput.m_bShow);
            (panel.m_kLabID.value, panel.m_kLabInput.value) = ("demo", password);
            Tap("UIInheritInput.m_kOK");
            Assert.False(UIInheritInput.m_bShow);
            Says(answer);
        }
    }

    private static FriendAsset_KK Asset => Kakao.m_friendsAsset_KK;

    private static void Says(string text) =>
        Wait(() => Sight.Labels().Any(label => label.text.Contains(text, StringComparison.Ordinal)));

    private static void Wait(Func<bool> holds) => Assert.True(Within(10, () =>
    {
        Tick(1, 0.05f);
        return holds();
    }));

    /// <summary>Logs in where the platform reports a channel.</summary>
    private void PlayAs(int channel, bool hasFacebook = false)
    {
        NativeBridge.Current = new LocalAccounts { Channel = channel, HasFacebook = hasFacebook };
        Game.GetSdk()!.Data = new(channel) { SdkUId = "demo" };
        new SceneObject("CallbackObject").Add<SdkCallback>();
        Kakao.Init();
        SYSFriendSystem_Line.Instance().Init();
        Play("demo", 60);
        HaveSeenAllGuides();
    }

    private void OpenRanks()
    {
        PlayAs(1000);
        Tap($"UIMain.{nameof(UIMain.m_kBtnKakaoRank)}");
        Wait(static () => Ranks.m_kItems.Count == Friends
            && Ranks.m_kItems.OfType<UIKakaoRankingItem>().Any(static row => row.m_kGet.m_kLabel!.text == "Claim 3"));
        Settle();
    }
}
