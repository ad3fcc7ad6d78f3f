using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.campaign;

public sealed class CampaignMapTests : CampaignTest
{
    private static UITuitu Map => Window<UITuitu>(FULLSCREENUI.UI_TUITU);

    private static List<UITuituItem> Nodes => Map.m_kLevelItems.FindAll(static node => node.Owner.ActiveInScene);

    private static List<UITuituMasterItem> Cards => Map.m_kUIMaster!.m_kMasterItemsList.FindAll(static card => card.Owner.Active);

    private static (string, string, string) Heading => (Map.m_kChapterID.text, Map.m_kChapterName.text, Map.m_kLabelPrompt.text);

    [Fact]
    public void ANewcomerSeesOnlyWhatIsOpen()
    {
        OpenMap(Beginner, EGuanQiaType.GQ_Hell);

        Assert.Equal(("Chapter 1", "Willowford", "10/60"), Heading);
        Assert.Equal([("Smoke at the Ferry", 5), ("The Rope Bridge", 5), ("Stolen Horses", 0)],
            Nodes.Select(static node => (node.m_kLevelName.text, Lit(node.m_kStars))));
        Assert.Equal([false, true, false], Nodes.Select(static node => node.m_kLineLeft.Active));
        Assert.Equal([false, false, true], Nodes.Select(static node => node.m_kLineBottom.Active));

        Map.SelectTabs(2);
        Settle();
        Assert.Contains(SYSInfoSystem.Instance().GetSystemOpenDesc((int)ELimitIndex.LI_GQMaster), Texts());
        Assert.Equal((0, 3), (Map.m_nType, Nodes.Count));
    }

    [Fact]
    public void WhoWantsMoreSweepsIsLedToTheShopThatSellsThem()
    {
        OpenMap(Beginner);
        Tap(nameof(UIBtnBuyRepeatCount.m_kBtnBuy));
        Settle();
        Assert.True(Manager.IsUIOpen(FULLSCREENUI.UI_SHOP, true));
        Assert.Contains("Sweep Order", Texts());
    }

    [Fact]
    public void HowManySweepOrdersToUseIsAskedInFrontOfTheMap()
    {
        OpenMap("demo");
        Tap(nameof(UIBtnBuyRepeatCount.m_kBtnBuy));
        Settle();
        var question = Window<UIUseGoodsPanel>(FULLSCREENUI.UI_UseGoodsPanel).Owner;
        Assert.True(UIManager.Instance().GetDepth(question) > UIManager.Instance().GetDepth(Map.Owner));
    }

    [Fact]
    public void TheMapTurnsPagesAndRemembersThem()
    {
        OpenMap("demo");
        Assert.Equal(("Chapter 8", "The White Basin", "46/60"), Heading);
        Assert.Equal((true, false), (Map.m_btnPrePage.Active, Map.m_btnNextPage.Active));

        Tap(nameof(UITuitu.m_kObjChapterInfo));
        Settle();
        Assert.Equal(8, Map.m_kChapterItemList.Count);
        Assert.Equal("Chapter 3 The Red Kilns", Map.m_kChapterItemList[2].GetButtonLabelDesc());
        Press(Map.m_kChapterItemList[2].Owner);
        Map.OnTitleReturn();
        Settle();
        Manager.ShowUI(FULLSCREENUI.UI_TUITU, 0, 0);
        Settle();

        Assert.Equal(("Chapter 3", "The Red Kilns", "50/60"), Heading);
        Assert.Equal(["Pan Lu's Furnace", "Huo Lie"],
            Nodes.Where(static node => node.m_kLevelCityBtn.Active).Select(static node => node.m_kLevelName.text));

        const int Towered = 34;
        Press(Nodes.Single(static node => node.GetIndex() == Towered).Owner);
        Assert.Equal(2, Info.m_kLabDesc!.text.Split("An arrow tower covers them.").Length);

        // The story doesn't care what was looked at.
        Map.OnTitleReturn();
        Settle();
        SYSLevelSystem.Instance().ShowNextLevel();
        Settle();
        Assert.Equal("Chapter 8", Heading.Item1);
    }

    [Fact]
    public void AHolidayHasItsOwnStoryAndLevelsAndNoTabs()
    {
        OpenMap("demo", EGuanQiaType.CQ_Holiday);
        Assert.StartsWith("Twelve villages", Window<UIDialog>(FULLSCREENUI.UI_Dialog).m_kLabContent.text);
        Tap(nameof(UIDialog.m_kCloseBt));
        Settle();
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Dialog, true));

        Assert.Equal(("Chapter 1", "The Lantern Fair", "36/60"), Heading);
        Assert.Equal(Enumerable.Range(20000, 9), Nodes.Select(static node => node.GetIndex()));
        Assert.Empty(Map.Owner.GetAllBelow<UIAnchorLeft>());

        Press(Nodes[1].Owner);
        Assert.Equal("1-2 Tug of War", Info.m_kLabName!.text);
    }

    /// <summary>A newcomer who looks in at the fairs heard two chapters at once there, and never saw their levels.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheHolidaysMapTellsItsOwnStoryAndLeavesTheMainOneAlone(bool inMidTalk)
    {
        const int BeforeTheThirdLevel = 16;
        Play(Beginner);
        Command($"story {BeforeTheThirdLevel}");
        if (inMidTalk)
        {
            Manager.ShowUI(FULLSCREENUI.UI_Dialog, false, 0, 0, null, null);
        }

        Manager.ShowUI(FULLSCREENUI.UI_TUITU, (int)EGuanQiaType.CQ_Holiday, 0);
        SYSTaskSystem.Instance().Update();
        Settle();
        Assert.StartsWith("Twelve villages", Window<UIDialog>(FULLSCREENUI.UI_Dialog).m_kLabContent.text);
        Tap(nameof(UIDialog.m_kCloseBt));
        Settle();
        Assert.Equal((false, BeforeTheThirdLevel + 1),
            (Manager.IsUIOpen(FULLSCREENUI.UI_Dialog, true), SYSTaskSystem.Instance().GetCurrentTaskIndex()));

        // The talk began before the map's first frame; a battle from here leads back here all the same.
        Manager.SetLastShowUI();
        Assert.Equal((FULLSCREENUI.UI_TUITU, (int)EGuanQiaType.CQ_Holiday), (Manager.m_kLastShowUI, Manager.m_nLasUIParam1));
    }

    [Fact]
    public void TheMainStoryIsToldOverItsOwnLevels()
    {
        const int BeforeTheThirdLevel = 17;
        Play("demo");
        SYSTaskSystem.Instance().m_nCurrentTaskIndex = BeforeTheThirdLevel;
        Manager.ShowUI(FULLSCREENUI.UI_TUITU, (int)EGuanQiaType.GQ_Hell, 0);
        Map.SetType((int)EGuanQiaType.GQ_Hell);
        Settle();
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Dialog, true));
        Map.SelectTabs(0);
        Settle();
        Assert.True(Manager.IsUIOpen(FULLSCREENUI.UI_Dialog, true));
    }

    [Fact]
    public void AChapterIsAnnouncedForTwoSecondsOrUntilATap()
    {
        Play(Beginner);
        Command("story 47");
        var banner = Scenes.All<UIOnGoingStory>().Single();
        Assert.Equal((true, "Chapter 2: The Reed Sea"), (banner.m_kPanel.Active, banner.m_kTitleLabel.text));
        Tick(30);
        Assert.False(banner.m_kPanel.Active);

        banner.UpdateStoryContent();
        Settle();
        Press(banner.m_kBtnBG);
        Assert.False(banner.m_kPanel.Active);

        // Back in the city with another main screen.
        banner.m_nOldTaskID = -1;
        Settle();
        Assert.True(banner.m_kPanel.Active);
    }

    /// <summary>A player who fights on into the next chapter doesn't see what the last one still holds for him.</summary>
    [Fact]
    public void DotsLeadFromTheTownToAChestUntilItIsOpened()
    {
        Play(Beginner);
        var town = Scenes.All<UIMain>().Single();
        Assert.False(Calls(town.m_kBtnHero));
        Command("level 13");
        Tick(1);
        Assert.True(Calls(town.m_kBtnHero));

        Manager.ShowUI(FULLSCREENUI.UI_TUITU, (int)EGuanQiaType.GQ_Normal, 0);
        Settle();
        Assert.Equal("Chapter 2", Heading.Item1);
        Assert.Equal([true, false, false, false], MarkedTabs());
        Assert.True(Calls(Map.m_kObjChapterInfo));
        Tap(nameof(UITuitu.m_kObjChapterInfo));
        Settle();
        Assert.Equal([true, false], Map.m_kChapterItemList.Select(static chapter => Calls(chapter.Owner)));

        Press(Map.m_kChapterItemList[0].Owner);
        Assert.False(Calls(Map.m_kObjChapterInfo));
        foreach (var chest in SYSInfoSystem.Instance().GetPhaseRewardCsvItem(ERewardBoxType.ERB_TUITU, 1))
        {
            Map.OnReqTuituRewardBox(1, chest);
            Settle();
        }

        SYSLevelSystem.Instance().Update();
        Assert.DoesNotContain(true, MarkedTabs());
        Map.OnTitleReturn();
        Settle();
        Tick(1);
        Assert.False(Calls(town.m_kBtnHero));

        static bool Calls(SceneObject button) => UIPromptManager.PromptOf(button) is { Active: true };
        static IEnumerable<bool> MarkedTabs() =>
            Map.Owner.GetAllBelow<UIAnchorLeftItem>().Select(static tab => tab.m_kRedPoint.Active);
    }

    [Fact]
    public void AChestIsClaimed()
    {
        OpenMap("demo");
        var diamonds = SYSInfoSystem.Instance().GetMoney();
        Assert.Equal("001", SYSLevelSystem.Instance().GetTuituRewardState(8));

        Press(Scenes.All<UINormalSliderBoxItem>().Where(static chest => chest.Owner.ActiveInScene).ElementAt(1).Owner);
        SYSLevelSystem.Instance().Update();

        Assert.Equal(diamonds + 40, SYSInfoSystem.Instance().GetMoney());
        Assert.Equal("011", SYSLevelSystem.Instance().GetTuituRewardState(8));
    }

    [Fact]
    public void TheLastChestShowsAllThatItHolds()
    {
        OpenMap("demo");
        Press(Scenes.All<UINormalSliderBoxItem>().Last(static chest => chest.Owner.ActiveInScene).Owner);
        UIWidget tip = Scenes.All<UINormalSliderBox>().Single().m_kSprTipBg;
        Assert.True(tip.Owner.ActiveInScene);
        float right = tip.Transform.PointToWorld(new(tip.width / 2f, 0, 0)).X / UIScreenRoot.WorldPerUnit;
        Assert.InRange(right, 0, UIScreenRoot.ScreenWidth / 2);
    }

    [Fact]
    public void ALevelIsDescribedAndSwept()
    {
        OpenMap("demo");
        Map.OnSelectChapter(0);
        Press(Nodes[1].Owner);
        var orders = SYSInfoSystem.Instance().GetMilitaryOrder();
        var power = CSVLevel.Instance().GetItem(1)!.Warriors().Select(CSVLevelWarriors.Instance().GetItem)
            .Sum(static row => 2 * (row!.fForce + row.fIntelligence + row.fTroops));

        Assert.Equal("1-2 The Rope Bridge", Info.m_kLabName!.text);
        Assert.Equal($"Enemy power: [FFFFFF]{power:N0}", Info.m_kLabZhanli.text);
        Assert.Empty(Counts(Info.m_kGridReward.Owner));
        Assert.StartsWith("Souls, and a general", Info.m_kLabUsual!.text, StringComparison.Ordinal);
        Assert.True(Info.m_kLabUsual.Owner.ActiveInScene);
        Assert.Equal(5, Lit(Info.m_kStars));
        Assert.Equal(("5", "25"), (Info.m_kBtnFight!.m_kLabPrice.text, Info.m_kBtnRepeat!.m_kLabPrice.text));

        Press(Info.m_kBtnRepeat.Owner);
        Assert.Equal(["Battle 1", "Battle 2", "Battle 3"], Runs.Take(3).Select(static run => run.m_kLabIndex.text));
        Assert.Equal([ERewardType.RT_CardSoul, ERewardType.RT_TechPower, ERewardType.RT_Card],
            Icons(Runs[0].Owner).Select(static icon => icon.m_kData!.eType));
        Assert.Equal(orders - 25, SYSInfoSystem.Instance().GetMilitaryOrder());
        Assert.Equal("Sweeps left: [FFFFFF]45[-]", Info.m_kLabRepeatCount.text);
    }

    [Theory]
    [InlineData(2, 50, "You need 5 stars on this level.")]
    [InlineData(2, 0, "You need 5 stars on this level.")]
    [InlineData(1, 4, "Fewer than 5 sweeps left.")]
    public void OfSeveralReasonsAgainstASweepTheLastIsTold(int level, int sweeps, string reason)
    {
        OpenMap("demo");
        PlayerData.Instance().m_iRepeatBattleCount = sweeps;
        MessageHelper.Broadcast(MessageName.MN_UITuituItemSelected, level);
        Settle();

        Press(Info.m_kBtnRepeat!.Owner);

        Assert.Contains(reason, Texts());
        Assert.Empty(Runs);
        Assert.Equal("", Info.CheckCondition(EFightType.EFT_Fight, 1));
    }

    [Fact]
    public void TheMastersShowTheirOpenCardsAndSellAttempts()
    {
        OpenMap("demo", EGuanQiaType.GQ_Master);
        Assert.Equal(("Chapter 2", "The Masters' School", "5/30"), Heading);
        Assert.Equal([("Bai Lu's Lesson", 5), ("The Slow Retreat", 0)],
            Cards.Select(static card => (card.m_kLabTitle.text, Lit(card.m_kStars))));
        Assert.False(Map.m_kUIMaster!.m_kRankListener.Active);

        Tap(nameof(UITuituMaster.m_kAddChancelistener));
        Settle();
        Assert.Contains("[FFDB00]Spend 50 diamonds for 5 more attempts?[-]", Texts());
        Tap("m_confirmBtn");
        Settle();
        SYSLevelSystem.Instance().Update();
        Assert.Equal("Chances left: 15", Map.m_kUIMaster.m_kChallengeCount.text);

        Map.SelectTabs(3);
        Press(Cards[4].m_klistener);
        Assert.False(Map.m_btnNextPage.Active || Map.m_kChapterArrow.Active);
        Assert.False(Info.m_kObjReward.Active || Info.m_kBtnRepeat is not null);
        Assert.Equal(6, Info.m_kStars.Count(static star => star.Owner.Active && star.Sprite == "star0"));

        // Against the clock no attempts are counted.
        PlayerData.Instance().GetDataObject<velmorprotocol.MasterLevelInfo>(DataTypeIndex.DIT_MasterLevel)!.nChance = 0;
        Assert.Equal("", Info.CheckCondition(EFightType.EFT_Fight, 1));
    }

    [Fact]
    public void ANewSeasonOfTheSpeedTrialIsSeenAtOnce()
    {
        OpenMap("demo", EGuanQiaType.GQ_Speed);
        var before = Heading;
        Command("time 168");
        Assert.True(Within(5, () => Heading.Item1 != before.Item1));
    }

    [Fact]
    public void TheLevelWindowOpensAgainAfterItWasSweptAwayWithTheScene()
    {
        OpenMap("demo");
        Press(Nodes[0].Owner);
        Scenes.Destroy(Info.Owner);
        Settle();

        Press(Nodes[1].Owner);

        Assert.Equal("8-2 The Crust", Info.m_kLabName!.text);
    }

    [Theory]
    [InlineData(4001, 2, "Reed has cleared Chapter 2 (Normal)!")]
    [InlineData(4001, 150, "Reed has cleared Chapter 1 (Hell)!")]
    [InlineData(4001, 250, "")]
    [InlineData(3001, 2, "Reed has conquered the challenge Chinu Huo!")]
    [InlineData(3001, 99, "")]
    public void NewsAreWorded(int id, int about, string expected)
    {
        var levels = SYSLevelSystem.Instance();
        var isWorded = levels.LevelParser(id, ["Reed"], [about], out var text)
            || levels.ChallengeParser(id, ["Reed"], [about], out text);

        Assert.Equal((expected.Length > 0, expected), (isWorded, text));
    }

    private static int Lit(List<UISprite> stars) => stars.Count(static star => star.Owner.Active && star.Sprite != "star0");

    private void OpenMap(string account, EGuanQiaType kind = EGuanQiaType.GQ_Normal)
    {
        Play(account);
        SYSLevelSystem.Instance().Update();
        Manager.ShowUI(FULLSCREENUI.UI_TUITU, (int)kind, 0);
        Settle();
    }
}
