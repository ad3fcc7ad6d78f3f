using System.Numerics;
using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.social;

public sealed class RankingTests : MainScreenTest
{
    private const int Bots = 60;
    private static readonly int[] _places = [1, 4, 11];

    private static SYSRankingSystem Rankings => SYSRankingSystem.Instance();

    private static UITopRank Ranking => Window<UITopRank>(FULLSCREENUI.UI_Ranking);

    private static List<UITopRankItem> Rows =>
        [.. Ranking.m_kUIDragPanel.Owner.GetAllBelow<UITopRankItem>().Where(static row => row.Owner.ActiveInScene)
            .OrderByDescending(static row => row.Transform.Position.Y)];

    [Fact]
    public void TheKindsOfAGroupShowTheirRowsAndTheOwnPlace()
    {
        Open(0, 0);
        Assert.True(Ranking.m_kListRankType.Count <= Ranking.m_kListBtn.Length, "A ranking has no button");
        var strongest = Rankings.GetRankItems((int)ERankType.ERT_Zhanli)!;
        Assert.Equal(strongest.Take(6).Select(static row => (row.playername, StringHelper.NumberSpilt(RankColumns.Whole(row.param2)))),
            Rows.Take(6).Select(static row => (row.m_kLabName.text, row.m_kLabContent1.text)));
        Assert.Equal(("1", "4"), (Rows[0].m_kLabRank.text, Rows[3].m_kLabRank.text));
        Assert.Equal([true, false], new[] { Rows[2], Rows[3] }.Select(static row => row.m_kTexRank.Owner.Active));
        Assert.Equal(("Kuang02", "Bg03"), (Rows[0].m_kSprBg.Sprite, Rows[3].m_kSprBg.Sprite));
        Assert.Equal($"My rank: {strongest.Find(static row => row.playername == "Demo")!.rank}", Ranking.m_kLabNotice01.text);
        Assert.Equal(["Rank", "Name", "Power", "Guild"],
            Ranking.m_kListTitle.Where(static title => title.Owner.Active).Select(static title => title.text));

        Tap($"{nameof(UITopRank.m_kListBtn)}[2]");
        Settle();
        Assert.Equal(ERankType.ERT_Plunder, Ranking.m_eType);
        Assert.StartsWith("Resets on", Ranking.m_kLabNotice02.text, StringComparison.Ordinal);
        Tap(nameof(UITopRank.m_kRewardBt));
        Settle();
        var tiers = Ranking.m_kRewardPanel.GetAllBelow<UIFierceBattleRankItem>().Where(static row => row.Owner.ActiveInScene)
            .OrderByDescending(static row => row.Transform.Position.Y);
        Assert.Equal(["Rank 1", "Ranks 2 to 3", "Ranks 4 to 10", "Ranks 11 to 50"],
            tiers.Select(static row => row.m_kRankLabel.text).Take(4));
        Tap(nameof(UITopRank.m_kRewardCloseBt));

        // The list follows what was asked for last, and so does what its places earn.
        Tap($"{nameof(UITopRank.m_kListBtn)}[0]");
        Settle();
        Assert.False(Ranking.m_kRewardBt.Active);
        Ranking.RefreshRank((int)ERankType.ERT_Plunder);
        Assert.True(Ranking.m_kRewardBt.Active);

        Tap($"{nameof(UITopRank.m_kListBtn)}[0]");
        Settle();
        Tap($"{nameof(UITopRankItem)}[0].{nameof(UITopRankItem.m_kCollider)}");
        Settle();
        Assert.Contains(strongest[0].playername, Window<UICharacterInfo>(FULLSCREENUI.UI_CHAR_INFO).m_kLabName.text,
            StringComparison.Ordinal);
    }

    [Fact]
    public void EveryRewardOfAPlaceHasItsNumber()
    {
        Play("demo");
        var rewards = CSVTopList.Instance().m_kItems.Keys
            .SelectMany(static kind => _places.SelectMany(place => Rankings.GetTopRewardData(kind, place) ?? []));
        Assert.DoesNotContain(0, rewards.Select(static reward => reward.nCount));
    }

    [Fact]
    public void AGroupWithoutRankingsIsEmpty()
    {
        Open(0, (int)ERankUIType.ERUT_Recruit);
        Assert.DoesNotContain(Ranking.m_kListBtn, static button => button.Active);
    }

    [Fact]
    public void TheFastestOfTheMastersIsAChampionWithRewards()
    {
        Open((int)ERankType.ERT_SpeedLevel, 0);
        Assert.Equal(("Kuang01", false), (Rows[0].m_kSprBg.Sprite, Rows[0].m_kLabRank.Owner.Active));
        Tap($"{nameof(UITopRankItem)}[0].{nameof(UITopRankItem.m_kCollider)}");
        Settle();
        var detail = Scenes.All<UITopRankItemDetail>().Single();
        Assert.Equal("[fed655]" + Rows[0].m_kLabName.text, detail.m_kLabPlayerNameList[0].text);
        Assert.Equal(["x500", "x3"], detail.m_kResIconList.Select(static icon => icon.m_kLabResCount!.text));

        // Scores of great events outgrow 32 bits.
        detail.SetData(new() { eType = ERankType.ERT_AnniverBandit, param1 = "3000000000" });
        Assert.Equal("3000m", detail.m_kLabScore.text);
        Tap(nameof(UITopRankItemDetail.m_kBtnClose));
        Settle();
        Assert.Empty(Scenes.All<UITopRankItemDetail>());
    }

    [Fact]
    public void TheStripShowsTheRankingInItsMiddle()
    {
        Open(0, 0);
        Tap("AllRankings");
        Settle();
        var strip = Scenes.All<UIRanking>().Single();
        Assert.Equal((int)ERankType.ERT_WorldZhanli, strip.m_curRankType);
        strip.OnNameClick(strip.m_TitleRank[(int)ERankType.ERT_Zhanli].Transform.Parent!.Owner);
        Settle();
        Assert.Equal((int)ERankType.ERT_Zhanli, strip.m_curRankType);
        var first = strip.m_kItem.m_TopLabels[0].m_kLabelFilter.m_kLabels;
        Assert.Equal(Rankings.GetRankItems((int)ERankType.ERT_Zhanli)![0].playername, first[1].text);
        Assert.Single(strip.m_kItem.m_TopLabels, static row => row.m_kObjSelect!.ActiveInScene);
        strip.OnNameClick(strip.m_TitleRank[(int)ERankType.ERT_SpeedLevel].Transform.Parent!.Owner);
        Settle();
        Assert.Equal(["Kuang01", "Kuang03"], strip.m_kItem.m_TopLabels.Take(2).Select(static row => row.m_kSprBg!.Sprite));
        strip.OnNameClick(strip.m_TitleRank[(int)ERankType.ERT_Zhanli].Transform.Parent!.Owner);
        Settle();

        // Beyond its end no title is left in the middle, nor one to take hold of.
        var title = UIEventListener.Get(strip.m_TitleRank[(int)ERankType.ERT_Zhanli].Transform.Parent!.Owner);
        title.onPress!(title.Owner, true);
        title.onDrag!(title.Owner, new Vector2(900, 0));
        Tick(1, 0.02f);
        Assert.Equal(-1, strip.m_curRankType);
        title.onPress!(title.Owner, false);
        Settle();
        Assert.Equal((int)ERankType.ERT_Zhanli, strip.m_curRankType);
    }

    [Fact]
    public void AnUnchangedListKeepsItsRows()
    {
        Play("demo", Bots);
        List<int> told = [];
        MessageHelper.AddListener<int>(MessageName.MN_Get_RankData, told.Add);
        Receive(ProtocolType.SC_TOPLIST_REP, new SCTopList
        {
            topCsvID = 100,
            changed = true,
            updateDate = 77,
            selfParam = 5,
            topItems = [new() { rank = 1, playerID = 9, playername = "Nan" }],
        });
        Receive(ProtocolType.SC_TOPLIST_REP, new SCTopList { topCsvID = 100 });

        Assert.Equal([100, 100], told);
        Assert.Equal((77, "Nan"), (Rankings.GetUpdateTime(100), Rankings.GetRankItems(100)!.Single().playername));
        Assert.Equal((1, 5, 0, -1),
            (Rankings.GetRankByID(100, 9), Rankings.GetRankByID(100, 8), Rankings.GetRankByID(2010, 9), Rankings.GetMyRank(100)));
        MessageHelper.RemoveListener<int>(MessageName.MN_Get_RankData, told.Add);
    }

    [Fact]
    public void EveryHalfHourTheStrongestCrossTheScreen()
    {
        Play("demo", Bots);
        Rankings.RequestUpdate((int)ERankType.ERT_Zhanli);
        Settle();
        Rankings.SetLoginStartTime(UT_TimeSystem.Instance().GetServerTime() - 1800);
        Tick(3, 0.02f);
        Assert.True(Within(5, static () => Sight.Labels().Any(static label =>
            label.text.StartsWith("Today's power ranking:     No. 1 ", StringComparison.Ordinal))));
    }

    [Fact]
    public void RewardsArePromisedToWhoGetsThem()
    {
        Play("demo", Bots);

        // Every row of the Speed Trial shows a reward, so every row is paid.
        Assert.Equal(CSVTopList.Instance().GetItem((int)ERankType.ERT_SpeedLevel)!.nToplistCapacity,
            CSVMasterLevelConf.Instance().GetItem(0)!.nRewardCount);
        foreach (var kind in CSVTopList.Instance().m_kItems.Values.Where(static kind => kind.nShowRewards == 1))
        {
            Assert.NotEqual("null", kind.strRewardImg);
            Assert.NotEmpty(Rankings.GetTopRewardData(kind.id, 1)!);
        }
    }

    // What the columns say, by kind. Numbers are the server's.
    [Theory]
    [InlineData(ERankType.ERT_Rune, "12", "Ferry Bell", " Level 12", "")]
    [InlineData(ERankType.ERT_KungfuGlobal, "5525", "Ferry Bell", "40 points", "55.25%")]
    [InlineData(ERankType.ERT_Bandit, "250", "", "62s", "")]
    [InlineData(ERankType.ERT_Plunder, "5961", "40", "5,961", "")]
    [InlineData(ERankType.ERT_BattleArray, "1900", "1,900", "Second Voice", "")]
    [InlineData(ERankType.ERT_Answer1, "7", "5,000", "40", "7")]
    [InlineData((ERankType)9999, "12500000", "12,500,000", "Ferry Bell", null)]
    public void EachKindHasItsOwnColumns(ERankType kind, string score, string first, string second, string? third) =>
        Assert.Equal(
            new RankColumns(first, second, third),
            RankColumns.Of(new() { eType = kind, rank = 2, maxZhanli = 5000, serverId = 1, param1 = "40", param2 = score }));

    private void Open(int kind, int group)
    {
        Play("demo", Bots);
        Manager.ShowUI(FULLSCREENUI.UI_Ranking, kind, group);
        Settle();
    }
}
