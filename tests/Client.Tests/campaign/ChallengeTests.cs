using Engine;
using Shared;
using Xunit;

namespace Client.Tests.campaign;

public sealed class ChallengeTests : CampaignTest
{
    private static UIChallenge Challenge => Window<UIChallenge>(FULLSCREENUI.UI_BOSS_CHALLENGE);

    private static UIChallengeLevel Ladders => Challenge.m_kLevelPanel;

    private static SYSChallengeSystem Challenges => SYSChallengeSystem.Instance();

    [Fact]
    public void ASweepClimbsTheLadderAndTheLevelWindowFollows()
    {
        OpenChallenges();
        Assert.Equal([601, 621],
            Challenge.m_kJueXingList.Concat(Challenge.m_kDuoTianList).Select(static entry => entry.m_kCardID));
        Press(Challenge.m_kDuoTianList[0].Owner);
        Assert.Equal(("Tokens needed for Oath of Qu Baichuan", "Owned: 3"), (Ladders.m_labCardName.text, Ladders.m_kLabHeld.text));
        Assert.Equal("Skybreaker Wisdom: 60/10", Ladders.m_kItemsNum[1].text);

        var wisdom = Ladders.m_kLevelItems[1];
        Press(wisdom.Owner);
        Assert.Equal(("Level 1", "Highest level: [FFFFFF]Level 3"), (Info.m_kLabName!.text, Info.m_kLabCondition.text));
        for (var sweep = 0; sweep < 3; sweep++)
        {
            Press(Info.m_kBtnRepeat!.Owner);
            Assert.Equal(ERewardType.RT_CardSoul, Icons(Runs.Single().Owner).First().m_kData!.eType);
            Press(Scenes.All<UIRepeatResult>().Single().m_kBtnClose);
        }

        Assert.Equal(("Level 4", "Lv. 4", 7093, 12),
            (Info.m_kLabName.text, wisdom.m_labLevelCount.text, wisdom.m_nCurLevelID, Challenges.GetChallengeCount()));
        Press(Info.m_kBtnRepeat!.Owner);
        Assert.Contains("Clear this challenge level first.", Texts());

        // Whoever was led to another general's ladders finds those again after a fight.
        Challenge.ShowLevelPanel(601);
        Manager.CloseUI(FULLSCREENUI.UI_BOSS_CHALLENGE);
        Challenges.m_bShowChallengeUI = true;
        Manager.ShowUI(FULLSCREENUI.UI_BOSS_CHALLENGE, 0, 0);
        Settle();
        Assert.StartsWith("Tokens needed for Oath of Huo Lie", Ladders.m_labCardName.text);
    }

    /// <summary>The day's tasks lead here, and close in the same moment; other boards stay below.</summary>
    [Fact]
    public void ALevelLiesInFrontOfItsLaddersWhereverThePlayerComesFrom()
    {
        OpenChallenges();
        var usual = Manager.GetDepth(Challenge.Owner);
        Manager.ReturnTo(FULLSCREENUI.UI_MAIN);
        Tap(nameof(UIMain.m_kActiveTask));
        Settle();
        Manager.CloseUI(Manager.GetStackTopUIType());
        Manager.ShowUI(FULLSCREENUI.UI_BOSS_CHALLENGE, 0, 0);
        Settle();
        Assert.Equal(usual, Manager.GetDepth(Challenge.Owner));

        Manager.SetDepth(Challenge.Owner, usual + 1);
        Press(Challenge.m_kJueXingList[0].Owner);
        Press(Ladders.m_kLevelItems[0].Owner);
        Press(Info.m_kBtnRepeat!.Owner);
        Press(Scenes.All<UIRepeatResult>().Single().m_kBtnClose);
        Press(Info.m_kBtnClose!);
    }

    [Fact]
    public void TokensMakeAnOathUntilTheyRunShort()
    {
        OpenChallenges();
        Press(Challenge.m_kJueXingList[0].Owner);
        var held = Challenges.GetChallengeItems(0);

        Press(Ladders.m_kCompoundBtn);
        Assert.Contains("[FFDB00]Create Oath of Huo Lie from the five tokens?[-]", Texts());
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal(held - 15, Challenges.GetChallengeItems(0));
        Assert.True(Challenge.m_kBasePanel.Active);

        PlayerData.Instance().GetDataObject<velmorprotocol.ChallengeDataAsset>(
            DataTypeIndex.DTI_Challenge)!.ChallengeItems![2].iValue = 1;
        Challenge.ShowLevelPanel(601);
        Ladders.Owner.SendHere("OnConfirm");
        Settle();
        Assert.Equal("Awakening Force: [FF0000]1[-]/13", Ladders.m_kItemsNum[2].text);
        Assert.Contains("Not enough tokens.", Texts());
    }

    /// <summary>As the window of a level says.</summary>
    [Fact]
    public void OnlyABossAlwaysBringsTokens() => Assert.All(
        CSVChallenge.Instance().m_kItems.Values.SelectMany(static ladder => ladder.Levels().Index()),
        static level => Assert.Equal(
            ChallengeLadder.HasBoss(level.Index + 1), CSVLevel.Instance().GetItem(level.Item)!.fItemPro >= 1));

    [Theory]
    [InlineData(5, "Boss", "x 2", true)]
    [InlineData(47, "Boss", "x 2", true)]
    [InlineData(6, "Lv. 6", "x 2", false)]
    [InlineData(16, "All cleared", "x 0", false)]
    public void ALadderShowsItsNextLevel(int value, string level, string orders, bool burns)
    {
        OpenChallenges();
        PlayerData.Instance().GetDataObject<velmorprotocol.ChallengeDataAsset>(
            DataTypeIndex.DTI_Challenge)!.ChallengeLevels![0].iValue = value;

        Challenge.ShowLevelPanel(601);

        var ladder = Ladders.m_kLevelItems[0];
        Assert.Equal((level, orders, burns), (ladder.m_labLevelCount.text, ladder.m_labNeedOrder.text, ladder.m_kFXBoss!.Active));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheLanternStopsOnThePlayerOnlyIfHeShallWin(bool wins)
    {
        Play("demo");
        var lantern = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Lantern_Prefab", true, false)!.Get<UILantern>()!;

        lantern.Run(true, wins, 5, 101, 119, 1, "Tea");
        Assert.Equal(UILantern.PLAYER_ID, lantern.m_kCardList[^1]);
        for (var tenth = 0; tenth < 60 && lantern.m_kName.text != "Demo"; tenth++)
        {
            Tick(1, 0.1f);
        }

        Assert.Equal("Demo", lantern.m_kName.text);
        lantern.Stop();
        Tick(30);

        Assert.Equal((wins, wins, 5),
            (lantern.m_kName.text == "Demo", lantern.m_kHeadSpr.Owner.Active, lantern.m_kCardList.Count));
    }

    private void OpenChallenges()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_BOSS_CHALLENGE, 0, 0);
        Settle();
    }
}
