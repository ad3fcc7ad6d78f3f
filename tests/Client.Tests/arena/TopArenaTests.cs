using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.arena;

public sealed class TopArenaTests : MainScreenTest
{
    private static SYSTopArenaSystem Arena => SYSTopArenaSystem.Instance();

    private static SceneObject Top => Manager.GetUIObject(FULLSCREENUI.UI_TopArena_Info)!;

    [Fact]
    public void TheWindowShowsTheScoreAndLeadsToAnOpponent()
    {
        OpenArena();
        var state = Arena.GetSCTopArenaData()!;
        Assert.Equal((Arena.GetCSVTopArenaTitleItemByScore(state.iMyScore)!.strName, $"{state.iMyScore:N0}"),
            (Label("title"), Label("score")));
        Assert.Equal(5, Top.GetBelow<UIArmyHeads>()!.m_kGrid.Transform.ChildCount);

        Tap("find");
        Settle();
        Assert.Equal((EBattleType.EBT_TopArena, Arena.GetSCTopArenaData()!.kBattleAbstract!.defence!.pname),
            (SYSBuzhen.Instance().GetBuzhenBattleType(), SYSBuzhen.Instance().GetEnemyName()));
    }

    [Theory]
    [InlineData(FULLSCREENUI.UI_TopArena_Info, "defence", EBattleType.EBT_TopArena)]
    [InlineData(FULLSCREENUI.UI_SingleArenaPrepare_Panel, "Arrange1", EBattleType.EBT_GLOBAL_ARENA)]
    public void ATroopIsArrangedOutOfAPaidFormationOnlyAfterAQuestion(FULLSCREENUI window, string button, EBattleType arranged)
    {
        Play("demo", bots: 40);
        var formation = SYSBuzhen.Instance();
        Game.m_bLoadingScene = true;
        formation.EnterBuzhenScene(EBattleType.EBT_PVE, 20, false, true, false, 0);
        Manager.ShowUI(FULLSCREENUI.UI_Buzhen_New, 0, 0);
        Manager.ShowUI(window, 0, 0);
        Settle();
        foreach (var (answer, type) in new[] { ("m_cancelBtn", EBattleType.EBT_PVE), ("m_confirmBtn", arranged) })
        {
            Tap(button);
            Settle();
            Assert.Equal(EBattleType.EBT_PVE, formation.GetBuzhenBattleType());
            Tap(answer);
            Settle();
            Assert.Equal(type, formation.GetBuzhenBattleType());
        }
    }

    [Fact]
    public void NoBattlesAreOfferedWhileTheyAreFull()
    {
        OpenArena();
        var counter = Top.GetAllBelow<UIResItem>().First(static item => item.Owner.ActiveInScene);
        foreach (var (battles, isAsked) in new[] { (Arena.Get_Max_TopArena_Count(), false), (1, true) })
        {
            Arena.GetSCTopArenaData()!.iBattleChance = battles;
            counter.OnBuyRes(counter.m_kBtnAdd);
            Assert.Equal(isAsked, Manager.IsConfirmAskUIOpen());
        }
    }

    [Fact]
    public void AttacksAreListedNewestFirstTenToAPage()
    {
        OpenArena();
        var some = Arena.GetSCTopArenaData()!.kTopArenaRecord![0];
        TopArenaRecord Attack(int number) => new()
        {
            iScore = number % 2 == 0 ? -20 : 10,
            bIsRead = number > 2,
            kBattleData = new BattleData
            {
                id = $"{number}:{UT_TimeSystem.Instance().GetServerTime()}",
                fromwin = number % 2 == 0,
                attack =
                    new BattleTroop { pname = $"Lord {number}", zhanli = 5000, warriors = some.kBattleData!.attack!.warriors },
            },
        };
        Tell(new SCTopArena { kTopArenaRecord = [.. Enumerable.Range(1, 11).Select(Attack)] });
        Tap("records_button");
        Settle();
        var panel = Top.GetBelow<UITopArenaRecord>()!;
        Assert.Equal(("1/2", "Lord 11", "Victory, points +10"),
            (panel.m_kLabPage.text, Rows()[0].m_kLabName.text, Rows()[0].m_kLabTitleAndScore.text));
        Assert.Equal("Defeat, points -20", Rows()[1].m_kLabTitleAndScore.text);

        panel.OnArrowLeft(null);
        panel.OnArrowRight(null);
        panel.OnArrowRight(null);
        Settle();
        Assert.Equal(("2/2", "Lord 1"), (panel.m_kLabPage.text, Rows()[0].m_kLabName.text));
        Assert.NotNull(Rows()[0].m_kBtn.GetBelow<UIPrompt>());

        Tell(new SCTopArena());
        Assert.Equal("No battle records.", panel.m_kLabEmpty.text);
        Tap("CloseRecords");
        Settle();
        Assert.False(panel.Owner.Active);
        Assert.DoesNotContain(Arena.GetSCTopArenaData()!.kTopArenaRecord!, static record => !record.bIsRead);

        List<UITopArenaRecordItem> Rows() =>
            [.. panel.Owner.GetAllBelow<UITopArenaRecordItem>().Where(static row => row.Owner.ActiveInScene)
                .OrderByDescending(static row => row.Transform.Position.Y)];
    }

    [Fact]
    public void RewardsAreTakenWhereTheirConditionIsMet()
    {
        OpenArena();
        Tap("rewards_button");
        Settle();
        var panel = Top.GetBelow<UITopArenaReward>()!;
        Assert.Equal(3, panel.m_kGridFightReward.Transform.ChildCount);
        Tap("UICommoneWindow1Item[1].m_kLabTitle");
        Settle();
        Assert.Equal([(true, false), (true, false), (false, true), (false, true), (false, false)], States().Take(5));
        Tap("Take");
        Settle();
        Assert.Equal((true, false), States().ElementAt(2));
        Assert.Equal(["x 80", "x 6000"], Row(2).m_kListRewardCount.Select(static label => label.text));
        Assert.Equal("x 10k", Row(4).m_kListRewardCount[1].text);

        panel.OnChangePanel(3);
        Settle();
        Assert.Equal([(false, true), (false, true), (false, true), (false, true), (false, false)], States().Take(5));
        panel.OnChangePanel(2);
        Settle();
        Assert.DoesNotContain(panel.m_kGridRankReward.Owner.GetAllBelow<UITopArenaSeasonRewardItem>(),
            static row => row.m_kButtonReceive.ActiveInScene);

        UITopArenaSeasonRewardItem Row(int place) => panel.m_kGridLevelReward.Owner.GetAllBelow<UITopArenaSeasonRewardItem>()
            .Where(static row => row.Owner.Active).ElementAt(place);
        IEnumerable<(bool IsTaken, bool CanTake)> States() =>
            Enumerable.Range(0, 8).Select(place => (Row(place).m_kObjFinish.Active, Row(place).bRewardPositive));
    }

    [Fact]
    public void TitlesSeasonsAndProgressFollowTheTables()
    {
        Play("demo");
        Assert.Null(Arena.GetCSVTopArenaTitleItemByScore(-1));
        Assert.Equal((4, "", "Contender"),
            (Arena.GetGodWarriorThemeCount(), Arena.GetTopArenaTitleForRich(1), Arena.GetTopArenaTitleForRich(1200)));
        Assert.Equal([0, 0, 2, 31], new[] { 0, 1, 5, -1 }.Select(Arena.GetActiveRewardProgresses));
        Tell(new SCTopArena { iSeasonId = 1, uiSeasonEndTime = 14 * 86400 });
        Assert.StartsWith(" to 1970/01/1", Arena.GetSeasonTime(), StringComparison.Ordinal);
        Tell(new SCTopArena());
        Assert.Equal("Opens on 1/5 at 0:00", Arena.GetSeasonTime());
    }

    [Fact]
    public void SavedAndPublishedBattlesAreInTheArchive()
    {
        OpenArena();
        var battle = Arena.GetSCTopArenaData()!.kTopArenaRecord![0].kBattleData!;
        PublishedRecord? entry = null;
        RecordCentre.Publish("Hold the bridge", battle, told => entry = told);
        Assert.True(Within(5, () => entry?.id == 1));
        RecordCentre.Publish("Another title", battle, told => entry = told);
        entry = null;
        Assert.True(Within(5, () => entry is { id: 1, title: "Hold the bridge" }));
        var saved = SYSBattleSystem.Instance().GetSavedBattleData();
        saved.AddRange([new() { bid = battle.id, battledata = battle }, new() { bid = battle.id, battledata = battle }]);

        Manager.ShowUI(FULLSCREENUI.UI_BattleRecord_Center, 0, 0);
        Settle();
        Assert.All(Rows(), static row => Assert.Equal("Battle", row.m_kRecord.m_kLabTitle.text));
        Assert.Equal([battle.attack!.pname, battle.defence!.pname],
            Rows()[0].m_kRecord.m_kLabNames.Select(static label => label.text));
        DoubleClick("m_kBtnRemove");
        Assert.Equal((1, 1), (Rows().Count, saved.Count));
        Tap("m_kBtnRemove");
        Assert.Empty(Rows());
        Assert.Empty(saved);

        Tap("UIAnchorLeftItem[1].m_kSpriteBg");
        Assert.True(Within(5, () => Rows().Count == 1));
        Assert.Equal(("Hold the bridge", false), (Rows()[0].m_kRecord.m_kLabTitle.text, Rows()[0].m_kBtnRemove.Active));
        Tap("m_kBtnWatch");
        Assert.True(Within(5, static () => Window<UIBattleRecordDetail>(FULLSCREENUI.UI_BattleRecordDetail).m_kBtnWatch.Active));
        Manager.CloseUI(FULLSCREENUI.UI_BattleRecordDetail);
        Settle();

        Manager.ShowUI(FULLSCREENUI.UI_BattleRecordDetail, 7, 0);
        Assert.True(Within(5, static () => Window<UIBattleRecordDetail>(FULLSCREENUI.UI_BattleRecordDetail).m_kLabState.text
            == "This record is no longer kept."));

        Game.RunRoutine(UIPVPRecords.GetBattleData("7:0"));
        Assert.True(Within(1, static () =>
            SYSInfoSystem.Instance()._toasts.Exists(static toast => toast.Text == "This record is no longer kept.")));

        static List<UIRecordRow> Rows() =>
            [.. Manager.GetUIObject(FULLSCREENUI.UI_BattleRecord_Center)!.GetAllBelow<UIRecordRow>()
                .Where(static row => row.Owner.ActiveInScene)];
    }

    private static string Label(string name) => ((UILabel)Top.Get<UIScript>()!.GetScript()![name]!).text;

    private static void Tell(SCTopArena state)
    {
        Receive(ProtocolType.SC_TOPARENA, state);
        Settle();
    }

    private void OpenArena()
    {
        Play("demo", bots: 40);
        Manager.ShowUI(FULLSCREENUI.UI_TopArena_Info, 0, 0);
        Settle();
    }
}
