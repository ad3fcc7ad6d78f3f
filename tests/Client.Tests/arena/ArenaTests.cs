using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.arena;

public sealed class ArenaTests : MainScreenTest
{
    private static SYSArenaSystem Arena => SYSArenaSystem.Instance();

    private static UIArenaInfo Info => Window<UIArenaInfo>(FULLSCREENUI.UI_Arena_Info);

    private static ArenaAsset State => PlayerData.Instance().GetDataObject<ArenaAsset>(DataTypeIndex.DTI_ArenaAesst)!;

    private static List<UIArenaTargetItem> Targets =>
        [.. Info.m_kGridTargets.Owner.GetAllBelow<UIArenaTargetItem>().Where(static row => row.Owner.Active)];

    [Fact]
    public void AnOpponentIsChosenAndMetInTheField()
    {
        OpenArena();
        Assert.Equal(("Silver V", "100/100", "Promotion: win 3 of 5 fights, or lose 30 points"),
            (Info.m_kLabLevel.text, Info.m_kLabPoints.text, Info.m_kLabSeries.text));
        Assert.Equal(["bt_green", "bt_red", "bt_gray", "bt_gray", "bt_gray"],
            Info.m_kSeries.m_kSprList.Select(static marker => marker.Sprite));
        Assert.Equal(State.ArenaTargets!.Select(static target => target.strName),
            Targets.Select(static row => row.m_kLabName.text));
        Assert.Equal([2],
            Targets.Index().Where(static row => row.Item.m_kSpriteBg.Sprite == "bg_RowOn_Tex").Select(static row => row.Index));
        var ranks = PlayerData.Instance().GetDataObject<ArenaTotalRank>(DataTypeIndex.DTI_ArenaTotalRank)!;
        Assert.Equal(ranks.kTotalRank![0].playerID == PlayerData.Instance().GetPlayerID() ? "[FFCC33]1" : "1",
            Info.m_kGridRanks.Owner.GetAllBelow<UIArenaRankItem>().First(static row => row.Owner.Active).m_kIndex.text);

        var opponent = State.ArenaTargets![4];
        Tap($"Opponent{opponent.iPlayerId}");
        Assert.Equal([4],
            Targets.Index().Where(static row => row.Item.m_kSpriteBg.Sprite == "bg_RowOn_Tex").Select(static row => row.Index));
        Tap("Fight");
        Settle();
        Assert.Equal((EBattleType.EBT_Arena_PVP, opponent.iPlayerId, opponent.strName),
            (SYSBuzhen.Instance().GetBuzhenBattleType(), SYSBuzhen.Instance().GetBuzhenID(),
                SYSBuzhen.Instance().GetEnemyName()));
        Assert.Equal(opponent.iCsvCards, SYSBuzhen.Instance().GetEnemyHead());
    }

    [Fact]
    public void TheMarkOfAnOpponentWhoseFormationWasLeftIsNotGivenToTheNext()
    {
        OpenArena();
        SYSBuzhen.Instance().SetArenaBuffData((int)EArenaBuff.Strong, ConstString.Lan("Arena_Strong"), "");
        Tap($"Opponent{State.ArenaTargets!.First(static target => target.iBuffType == (int)EArenaBuff.None).iPlayerId}");
        Tap("Fight");
        Settle();
        Assert.Equal((EBattleType.EBT_Arena_PVP, (int)EArenaBuff.None),
            (SYSBuzhen.Instance().GetBuzhenBattleType(), SYSBuzhen.Instance().GetArenaBuffInfo()!.buffType));
    }

    [Fact]
    public void AQuickFightTellsItsOutcomeAndTakesAChance()
    {
        OpenArena();
        var (chances, weakest) = (State.iBattleCount, State.ArenaTargets![0]);
        Tap($"Opponent{weakest.iPlayerId}");
        Tap("QuickFight");
        Settle();

        // One that is refused leaves the choice open.
        SYSArenaSystem.FightAlone(0);
        Settle();
        Assert.True(Window<UIAutoFightResult>(FULLSCREENUI.UI_Auto_Fight_Result).m_kSelectPanel.Active);
        Tap("m_kBtnAuto");
        Assert.True(Within(5, HasEnded));
        Assert.Equal(chances - 1, State.iBattleCount);

        // Only a victory brings a box of things, and even the weakest opponent may win.
        while (IsLost())
        {
            SYSArenaSystem.FightAlone(weakest.iPlayerId);
            Assert.True(Within(5, HasEnded));
        }

        // What it has brought comes once that has been read.
        Tick(2);
        Assert.False(IsRewarded());
        Window<UIAutoFightResult>(FULLSCREENUI.UI_Auto_Fight_Result).OnCloseUI();
        Assert.True(Within(5, IsRewarded));
        Assert.True(Within(5, static () => !IsRewarded() || !UIBackKey.TapFront()));
        Settle();

        // It can be watched again.
        Manager.ShowUI(FULLSCREENUI.UI_BattleRecord_Center, 0, 0);
        Settle();
        Tap("UIAnchorLeftItem[2].m_kSpriteBg");
        Settle();
        var record = Window<UIBattleRecordCenter>(FULLSCREENUI.UI_BattleRecord_Center).m_kGrid.Owner.GetAllBelow<UIRecordRow>()
            .First(static row => row.Owner.Active);
        Assert.Contains(weakest.strName, record.Owner.GetAllBelow<UILabel>().Select(static label => label.text));
        Tap(nameof(record.m_kBtnWatch));
        Settle();
        Assert.True(SYSBattleSystem.Instance().GetRecordCenterFlag());

        static bool HasEnded() => Texts().Contains(ConstString.Lan("UI_Auto_Fight_Tip006")) || IsLost();

        static bool IsLost() => Texts().Contains(ConstString.Lan("UI_Auto_Fight_Tip008"));

        static bool IsRewarded() => Scenes.All<UIRewardBox>().Any(static box => box.Owner.ActiveInScene);
    }

    [Fact]
    public void NothingIsAskedWhereNoBattlesCanBeBought()
    {
        OpenArena();
        var counter = Info.Owner.GetAllBelow<UIResItem>().First(static item => item.Owner.ActiveInScene);
        foreach (var (battles, bought, isAsked) in new[] { (10, 0, false), (9, 99, false), (9, 0, true) })
        {
            (State.iBattleCount, State.iBuyBattleCount) = (battles, bought);
            counter.OnBuyRes(counter.m_kBtnAdd);
            Assert.Equal(isAsked, Manager.IsConfirmAskUIOpen());
        }
    }

    [Fact]
    public void AQuestionFightsNobodyElseWhenOthersComeBeforeTheAnswer()
    {
        OpenArena();
        var opponent = State.ArenaTargets![2].iPlayerId;
        Tap("QuickFight");
        Settle();
        while (State.ArenaTargets!.Exists(target => target.iPlayerId == opponent))
        {
            SYSArenaSystem.ExchangeOpponents();
            Settle();
        }

        var chances = State.iBattleCount;
        Tap("m_kBtnAuto");
        Assert.True(Within(5, static () => Texts().Contains(ConstString.Lan("Refused_OpponentChanged"))));
        Settle();
        Assert.Equal((chances, true),
            (State.iBattleCount, Window<UIAutoFightResult>(FULLSCREENUI.UI_Auto_Fight_Result).m_kSelectPanel.Active));
    }

    [Fact]
    public void TheRewardsOfThisLevelTheNextAndTheSeasonAreListed()
    {
        OpenArena();
        Tap("Rewards");
        Settle();
        var rewards = Info.m_kReward;
        var souls = RewardText.Read(CSVArenaLevel.Instance().GetItem(State.iArenaLevel)!.strAdvWinnerReward).Count;
        Assert.StartsWith($"Your promotion series pays {souls:N0} General Souls for a win", rewards.m_kLabCompetitionTip.text,
            StringComparison.Ordinal);
        State.iArenaPoint = 0;
        rewards.OnChangePanel(0);
        Assert.Equal(
            (CSVArenaLevel.Instance().GetItem(10)!.strWinnerDetails, CSVArenaLevel.Instance().GetItem(11)!.strLoserDetails),
            (rewards.m_kLabNowRewardWin.text, rewards.m_kLabNextRewardFail.text));
        Assert.Equal(("yin_5", "jing_1"), (rewards.m_kSpriteNowRankingNum.Sprite, rewards.m_kSpriteNextRankingNum.Sprite));

        Tap("UICommoneWindow1Item[1].m_kLabTitle");
        Settle();
        Assert.Equal((5, 15), (rewards.m_kListRankRewardItem.Count, rewards.m_kListGradeRewardItem.Count));
        var first = rewards.m_kListRankRewardItem[0];
        Assert.Equal(("First place", "x500", "x3"),
            (first.m_kLabRewardTitle.text, first.m_kListRewardCount[0].text, first.m_kListRewardCount[1].text));

        // At the top there is no next level.
        State.iArenaLevel = 15;
        rewards.OnChangePanel(0);
        Tick(1, 0.02f);
        Assert.True(rewards.m_kNextGrade == null);
        rewards.OnChangePanel(2);
        Assert.Equal(UIArenaReward.EArenaPanel.EAP_Com, rewards.m_eArena);
    }

    [Fact]
    public void WhoeverHasMovedOnTheLadderSeesTheRankingAnew()
    {
        OpenArena();
        var told = PlayerData.Changes(DataTypeIndex.DTI_ArenaTotalRank);
        State.iArenaPoint -= 60;
        Assert.True(Within(5, () => PlayerData.Changes(DataTypeIndex.DTI_ArenaTotalRank) > told));
    }

    [Fact]
    public void TheDaysPointsOpenChests()
    {
        OpenArena();
        Command("arena 120");
        Settle();
        Assert.Equal("Points today: 120", Info.m_kLabToday.text);
        var chests = Info.m_kChests.Owner.GetAllBelow<UINormalSliderBoxItem>();
        Assert.Equal(["50", "100", "200"], chests.Select(static chest => chest.m_kLabNum.text));
        UIEventListener.Get(chests[1].Owner).onClick!(chests[1].Owner);
        Settle();
        Assert.Equal(0b10, State.iChestInfo);
        Assert.Equal("UI/Icon/icon_silver_open_tex", chests[1].GetBoxTexName());
    }

    [Theory]
    [InlineData(1, false, false)]
    [InlineData(3, true, false)]
    [InlineData(6, true, true)]
    [InlineData(16, false, false)]
    public void ANewLevelIsPresentedOnce(int level, bool isShown, bool isNewTier)
    {
        OpenArena();
        Receive(ProtocolType.SC_GAME_EVENT, new GameEvent { eventtype = (int)EGameEvent.GE_ArenLevelUp, intparam = [level] });
        Assert.Equal((isShown, isNewTier), (Arena.m_bShowFX, Arena.m_bShowOutLineFX));
        Settle();
        Assert.Equal((isShown, isShown && isNewTier), (Info.m_kLevelUp.Active, Info.m_kLevelUp.Active && Info.m_kNewTier.Active));
        Assert.False(Arena.m_bShowFX || Arena.m_bShowOutLineFX);
    }

    [Fact]
    public void TheSeasonIsToldInDatesOrByItsOpening()
    {
        OpenArena();
        State.uiSeasonEndTime = ArenaRules.SecondsASeason;
        Assert.StartsWith(" to 1970/01/0", Arena.GetSeasonTime(), StringComparison.Ordinal);
        State.iCurSeasonID = 0;
        Assert.Equal("Opens on 1/1 at 0:00", Arena.GetSeasonTime());
        CSVArenaConf.Instance().GetItem(1)!.strStartTime = "2026|1|1|5|0";
        Assert.Equal("", Arena.GetSeasonTime());
        Assert.Equal(("Gold V", "None"), (Arena.GetArenaLevelName(15), Arena.GetArenaLevelName(16)));
        State.iBattleCount = 9;
        Assert.False(Arena.HasNotice());
        State.iBattleCount = 10;
        Assert.True(Arena.HasNotice());
    }

    private void OpenArena()
    {
        Play("demo", bots: 40);
        Manager.ShowUI(FULLSCREENUI.UI_Arena_Info, 0, 0);
        Settle();
    }
}
