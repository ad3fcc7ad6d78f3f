using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.activity;

public sealed class WelcomeScreenTests : ActivityTest
{
    private static List<string> Tabs => [.. Shown<UICommoneWindow1Item>().Select(static tab => tab.m_kLabTitle.text)];

    [Fact]
    public void TheLanternWeekShowsItsGoalsAndPaysWhoDidHisPart()
    {
        Play("demo", bots: 40);
        Tap(nameof(UIMain.m_kBtnToolbarExpand));
        Settle();
        Tap("m_kBtnHoliday");
        Settle();
        Assert.Equal(["Holiday Event", "Village Fairs", "Holiday Shop", "Guild Goal", "Server Goal"], Tabs);
        Tap("UICommoneWindow1Item[4].m_kLabTitle");
        Settle();
        var goals = Scenes.All<UICommonRewardPanel2>().Single();
        Assert.Equal(("My points", "0", "Server total"), (goals.m_kLabDesc1.text, goals.m_kLabNum1.text, goals.m_kLabDesc2.text));
        Assert.Contains("My points must reach 100 first. Battles at the fairs bring 20 each.", Texts());

        // They start again on Monday.
        Assert.Equal(["", "", "", "5d left", "5d left"], Shown<UICommoneWindow1Item>().Select(static tab => tab.m_kLabContent1.text));
        Assert.DoesNotContain("Claim", Texts());

        // Five battles at the fairs are what a day allows.
        Tap("UICommoneWindow1Item[1].m_kLabTitle");
        Settle();
        Tap("UI_Button2_Prefab(Clone)");
        Settle();
        Tap("UIDialog.m_kCloseBt");
        Settle();
        Assert.Contains("Challenges left: 5/5", Texts());
        Tap("m_kItemLevel(Clone)");
        Settle();
        TapAndTake("m_kBtnRepeat", "UIRepeatResult.m_kBtnClose", "UILevelInfo.m_kBtnClose");
        Assert.Equal(0, SYSHoliday.Instance().GetHolidayChallengeCount());
        Manager.CloseUI(FULLSCREENUI.UI_TUITU);
        SYSHoliday.Instance().ShowHoliday();
        Settle();
        Tap("UICommoneWindow1Item[4].m_kLabTitle");
        Settle();
        Assert.Equal("100", Scenes.All<UICommonRewardPanel2>().Single().m_kLabNum1.text);
        var before = Held(ERewardType.RT_CardSoul);
        TapAndTake("UI_Button1_Prefab(Clone)");
        Assert.Equal(before + 1150, Held(ERewardType.RT_CardSoul));
        Assert.Contains("Claimed", Texts());
    }

    [Fact]
    public void WhoHasNoGuildIsToldWhyHeEarnsItNothing()
    {
        Play("early");
        SYSHoliday.Instance().ShowHoliday();
        Settle();
        Tap("UICommoneWindow1Item[3].m_kLabTitle");
        Settle();
        Assert.Contains(Texts(), static text => text.Contains(" first. Battles at the fairs bring 20 each.\nJoin a guild first.", StringComparison.Ordinal));
    }

    [Fact]
    public void AHolidayShopThatIsStillClosedSaysWhenItOpens()
    {
        Play("early");
        SYSHoliday.Instance().ShowHoliday();
        Settle();
        Tap("UICommoneWindow1Item[2].m_kLabTitle");
        Settle();
        Tap("UI_Button2_Prefab(Clone)");
        Settle();
        Assert.Contains(Texts(), static text => text.StartsWith("To open this you need", StringComparison.Ordinal));
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_SMarket, true));
    }

    [Fact]
    public void EveryMorningOfAFirstWeekOpensADay()
    {
        Play("demo");
        Tap(nameof(UIMain.m_kBtnToolbarExpand));
        Settle();
        Tap("m_kBtnNewPlayer");
        Settle();
        Assert.Equal(["Newcomer Login", "Day 1", "Day 2", "Day 3", "Day 4", "Day 5", "Day 6", "Day 7"], Tabs);
        Assert.Equal(6, Locked());
        for (var day = 2; day <= 7; day++)
        {
            Command("time 24");
            Settle();
            SYSNewPlayer.Instance().OnReqNewPlayerInfo();
            Settle();
            Assert.Equal(7 - day, Locked());
        }

        // Every gift that waits can be taken on the last day.
        var gifts = SYSNewPlayer.Instance().GetNewPlayerComRewardData(ENewPlayerUIType.ENP_Login, 0).kListReward;
        Assert.All(gifts, static gift => Assert.Equal(EActivityrRewardState.EABT_Enable, gift.eState));
        TapAndTake("UI_Button1_Prefab(Clone)");
        Assert.True(SYSNewPlayer.Instance().GetNewPlayerItems(ENewPlayerUIType.ENP_Login)[0].rewarded);

        // The window ends with the week.
        Command("time 24");
        Settle();
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Common_Reward, true));

        static int Locked() => Shown<UICommoneWindow1Item>().Count(static tab =>
            tab.m_kLabContent1.text.Contains("Opens on day", StringComparison.Ordinal));
    }

    [Fact]
    public void TheWindowOfRewardsThatStandsOpenTakesOnWhatAnotherButtonBrings()
    {
        Play("demo");
        Tap(nameof(UIMain.m_kBtnToolbarExpand));
        Settle();
        Tap("m_kBtnNewPlayer");
        Settle();
        Tap("UICommoneWindow1Item[2].m_kLabTitle");
        SYSHoliday.Instance().ShowHoliday();
        Settle();
        Assert.Equal(["Holiday Event", "Village Fairs", "Holiday Shop", "Guild Goal", "Server Goal"], Tabs);
        var frame = Shown<UICommoneWindow1>().Single();
        Assert.Equal((ConstString.Lan("UI_System_Title07"), 0), (frame.m_kLabTitle.text, frame.GetSelectId()));
    }

    [Fact]
    public void ANewServerRanksItsLordsAndSharesItsGoals()
    {
        Play("demo", bots: 40);
        Tap(nameof(UIMain.m_kBtnToolbarExpand));
        Settle();
        Tap("m_kBtnNewServer");
        Settle();
        Assert.Equal(["Power Ranking", "Raising the Roof", "New Neighbours"], Tabs);
        var powers = Shown<UIComRankItem>().Select(static row =>
            int.Parse(row.m_kLabContent.text, System.Globalization.NumberStyles.AllowThousands,
                System.Globalization.CultureInfo.InvariantCulture)).ToList();
        Assert.Equal(powers.OrderDescending(), powers);
        Assert.InRange(powers.Count, 5, 20);

        Assert.Contains($"Rewards are settled on {MidnightHere(2):yyyy/MM/dd}", Texts());

        Tap("UICommoneWindow1Item[1].m_kLabTitle");
        Settle();
        Assert.Contains("Win Chapter 1 Level 6 ([73ff72]1[-]/1)", Texts());
        var before = Held(ERewardType.RT_Money);
        TapAndTake("UI_Button1_Prefab(Clone)");
        Assert.Equal(before + 40, Held(ERewardType.RT_Money));
    }

    /// <summary>Rankings are settled at a midnight of the server, and the device's clock tells when that is.</summary>
    private static DateTime MidnightHere(int days) =>
        UT_TimeSystem.ServerTimeToDate().Date.AddDays(days).AddSeconds(-SYSInfoSystem.Instance().GetTimeSpanOffset());

    [Fact]
    public void TheRushListsItsRankingsAndTheirGoals()
    {
        Play("demo", bots: 40);
        Manager.ShowUI(FULLSCREENUI.UI_OpenServerRush_Panel, 0, 0);
        Settle();
        var rush = Window<UIOpenServerRush>(FULLSCREENUI.UI_OpenServerRush_Panel);
        Tap("m_kListBtn[2]");
        Settle();
        Assert.Equal(["Campaign Rush", "Harvest Rush", "Power Rush"],
            rush.m_kOpenServerRankTypes.Select(static kind => SYSRankingSystem.Instance().GetRankName((int)kind)));
        var rows = SYSRankingSystem.Instance().GetRankItems((int)ERankType.ERT_OpenServerPower)!;
        Assert.Equal(rows.OrderByDescending(static row => RankColumns.Whole(row.param2)).Select(static row => row.playerID),
            rows.Select(static row => row.playerID));
        Assert.StartsWith("My rank: ", rush.m_kLabNotice01!.text);
        Assert.EndsWith($" {MidnightHere(0):HH:mm}", rush.m_kLabNotice02!.text);
        Assert.All(rush.m_kListBtn, static tab => Assert.True(tab.Active));

        Tap("m_kRewardBt");
        Settle();
        var goals = Window<UIOpenServerReward>(FULLSCREENUI.UI_OpenServerReward_Panel);
        Assert.Equal("Power Goals", goals.m_kTitleLabel!.text);

        // Seven goals, four of them in view: a part of the fifth shows that there are more.
        var list = goals.m_kUIDragPanel!;
        var view = list.Owner.GetAllBelow<UIDrawPanel>().First().ClipArea;
        Assert.InRange(list.GetRealIndexPosition(4).Y + (list.mItemHeight / 2) + (view.W / 2), 20, list.mItemHeight / 2);

        Assert.True(SYSOpenServerRewardSystem.Instance().CanClaimReward(5, 1501));
        Tap("m_kClaimButton");
        Settle();
        Assert.False(SYSOpenServerRewardSystem.Instance().CanClaimReward(5, 1501));
    }

    [Fact]
    public void AReturningPlayerSeesHisTasksAndNamesHisFriend()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_PLAYER_RETURN, 0, 0);
        Settle();
        var screen = Window<UIPlayerReturn>(FULLSCREENUI.UI_PLAYER_RETURN);
        Assert.Equal(["Win battles[f64848] (0/3)", "Train your generals[f64848] (0/10)", "Recruit[f64848] (0/1)",
            "Send a friend a gift[f64848] (0/1)"],
            screen.m_cloneList.Where(static row => row.Owner.Active).Select(static row => row.m_kLabQuest.text));
        screen.SelectType(UIPlayerReturn.EReturnUIType.ERT_CALLER);
        Tick(2, 0.02f);
        screen.m_kInput.value = "0";
        Tap("m_kBtnBind");
        Assert.True(Within(3,
            static () => Sight.Labels().Any(static label => label.text == ConstString.Lan("UI_PLAYER_RETURN_ERROR_1"))));
        screen.m_kInput.value = $"{PlayerData.Instance().GetPlayerID() + 1}";
        Tap("m_kBtnBind");
        Settle();
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal("Early", SYSPlayerReturn.Instance().GetReturnInfo()!.callerName);
        Assert.True(screen.m_kPanelCaller.Active);
    }
}
