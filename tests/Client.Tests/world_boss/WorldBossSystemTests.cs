/*
 * Feeds packets to SYSGlobalBossSystem through Receive and checks what it makes of them: state,
 * report lines, ranking, awards, prices, cities and stored preferences. No test here opens a
 * window; the answers are read from the system itself. Tell and Count build the two packets used
 * most, and the local Report and Entry do so for reports and ranking lines. Some tests expect the
 * system to have heard nothing yet, such as the one for an unknown city, so they need a fresh
 * state at their start.
 */
using Client.Tests.ui;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Client.Tests.world_boss;

/// <summary>What the system makes of the server's words.</summary>
public sealed class WorldBossSystemTests : WindowTest
{
    private const int Emberfall = 3, Hall = 17;

    private static SYSGlobalBossSystem Boss => SYSGlobalBossSystem.Instance();

    [Fact]
    public void OnlyOneMeansOpenAndAnUnreadableWordChangesNothing()
    {
        List<bool> heard = [];
        MessageHelper.AddListener<bool>(MessageName.MN_GlobalBossState, heard.Add);
        // 1 opens and 2 closes, while null and an empty list repeat the last state. Listeners are
        // told all four times, so the two middle and last pairs read true, true, false, false.
        Array.ForEach([[1], null, [2], new List<uint>()],
            state => Receive(SSC_GLOBALBOSS_STATE, new GameEvent { uintparam = state }));
        Assert.Equal([true, true, false, false], heard);
        // This makes a second delegate, but delegates with the same target and method are equal,
        // so it matches the one added above.
        MessageHelper.RemoveListener<bool>(MessageName.MN_GlobalBossState, heard.Add);
    }

    [Fact]
    public void ReportsAreWordedByTheirKindNewestFirst()
    {
        // What comes while the history is asked for is in it too.
        Report([3, 0, 7, 120], "Bai Ru");
        // The first number is the kind: 1 names a fallen city by the second, 2 takes the attacker
        // and the beaten from the words, 3 takes the rank from the third.
        Report([1, Emberfall, 0, 0]);
        Report([2, Hall, 0, 60], "Yue Qing", "山中鼓主");
        Report([3, 0, 7, 120], "Bai Ru");
        // City 99 and kind 9 are unknown and leave no line, and the repeated Bai Ru report is kept
        // once, so eventually three lines remain.
        Report([1, 99, 0, 0]);
        Report([9, 0, 0, 0]);
        foreach (var (numbers, fault) in new (uint[] Numbers, string Fault)[]
        {
            ([1, 2, 3], "SYSFEED error: 1| 2| 3"), ([2, 0, 0, 0], "ATTACK error"), ([3, 0, 0, 0], "RANK error"),
        })
        {
            // Announced before the packet, since the error is raised while it is handled. The
            // first has three numbers instead of four; the others lack the words their kinds need.
            Errors.Expect(fault);
            Report(numbers);
        }

        // The time stamp after two spaces is cut off, so only wording and order are compared. The
        // fourth numbers 120, 60 and 0 give the order.
        Assert.Equal(["Bai Ru has reached rank 7!", "The Hill Drummer was defeated by Yue Qing!",
            "Emberfall of Ye has fallen! All armies deal 5% more damage"],
            Boss.GetReportInfo().Select(static line => line[..line.IndexOf("  [", StringComparison.Ordinal)]));
        Assert.Equal("Bai Ru has reached rank 7!", Boss.GetFirstReport());
        Assert.Equal("[2020/03/07  09:05]", Boss.GetFormatTime((uint)DateTimeEx.ToTimestamp("2020|3|7|9|5|0")));

        static void Report(uint[] numbers, params string[] words) =>
            Receive(SSC_GLOBALBOSS_SYSFEED, new GameEvent { uintparam = [.. numbers], strparam = [.. words] });
    }

    [Fact]
    public void ABrokenLineOfTheRankingKeepsThePlacesOfTheOthers()
    {
        // Read before any ranking has come.
        Assert.Equal("My rank: Not ranked", Boss.GetMyRankIndex());
        Errors.Expect("this is a error rankinfo");
        Errors.Expect("player info error--Bai Ru----much");
        var own = PlayerData.Instance().GetPlayerID();
        // A rank is the place in the packet, not a count of good lines. The second entry has no
        // words and is dropped, yet the player stays third; the fourth has unreadable damage and
        // is kept with 0. 12500000 is shown as 12500k, while 120 stays as it is.
        Receive(SC_GLOBALBOSS_RANKING, new SCSYSGlobalBossRanking
        {
            rank = [Entry(own + 1, "Yue Qing", "12500000"), new GameEvent { uintparam = [1, 1] }, Entry(own, "I", "120"), Entry(
                own + 2, "Bai Ru", "much")],
        });
        Assert.Equal([(1, "12500k", false), (3, "120", true), (4, "0", false)],
            Boss.GetRankInfo().Select(static row => (row.rank, row.labels[2], row.bMyself)));
        Assert.Equal("My rank: 3", Boss.GetMyRankIndex());

        static GameEvent Entry(uint id, string name, string damage) => new() { uintparam = [id, 1], strparam = [name, damage] };
    }

    [Fact]
    public void AwardsAskForBattlesAndAHeldCityAndComeInTheOrderOfTheirStates()
    {
        // Three cities are held, but only two of them count as captured further down.
        Tell(new GlobalBossCity { nid = Emberfall, nistate = 2 }, new GlobalBossCity { nid = 7, nistate = 2 },
            new GlobalBossCity { nid = 1, nistate = 2 });
        // Two fights are too few, so all awards stay in state 2 even for held cities.
        Count(0, 0, 2, 0);
        Assert.All(Boss.GetGlobalBossAwardList(1), static award => Assert.Equal(2, award.awardState));
        Assert.False(Boss.HaveRewardToGet);

        // The third fight makes the awards of held cities claimable, which is state 1.
        Count(0, 0, 3, 0);
        // Marks award 101 as taken. That is state 3, which sorts to the end, so 102 moves to the
        // front.
        Receive(SC_GLOBALBOSS_REQREWARDID, new GameEvent { uintparam = [101] });
        var awards = Boss.GetGlobalBossAwardList(1);
        Assert.Equal([(1, 102), (2, 103)], awards.Take(2).Select(static award => (award.awardState, award.awardId)));
        Assert.Equal((3, 101, "Capture Emberfall", 2),
            (awards[^1].awardState, awards[^1].awardId, awards[^1].title, awards[^1].awardItems.Count));
        Assert.Equal((2, "Cities captured: 2", 1),
            (Boss.GetAttackedCityNum(), Boss.GetGlobalBossCurCityNum(), Boss.GetGlobalBossAwardList(2)[0].awardState));
        // Still true after 101 is taken, as 102 and the first award for the number of cities
        // remain.
        Assert.True(Boss.HaveRewardToGet);
        Assert.Equal(["World boss: first", "World boss: second and third"],
            Boss.GetAwardRankInfo().Take(2).Select(static band => band.title));
        Assert.Equal(2, Boss.GetBuffInfo().Count);
        Assert.EndsWith("(hold: Emberfall)", Boss.GetBuffInfo()[0], StringComparison.Ordinal);
    }

    [Fact]
    public void PricesRiseByTheDay()
    {
        var today = (uint)UT_TimeSystem.Instance().GetServerTime();
        // Each row is time, bought, left and price. Five can be bought a day, so two bought leave
        // three, at 60; five leave none, and the price is 0. A stamp from yesterday starts the
        // count over, with five left at 20. Time 0 is counted like today.
        var dates = new[] { (0u, 2, 3, 60), (today, 2, 3, 60), (today, 5, 0, 0), (today - 86400, 5, 5, 20) };
        foreach (var (time, bought, left, price) in dates)
        {
            Count(4, bought, 0, time);
            Assert.Equal((4, left, price), (Boss.ZhanLingCount, Boss.LeftBuyZhanLingCount, Boss.CurrentZhanLingPrice));
        }

        // Three numbers instead of four: the packet is dropped whole, so the count stays 4 and
        // doesn't become 9.
        Errors.Expect("this is a error zhanling info");
        Receive(SC_GLOBALBOSS_SYSPPOWER, new GameEvent { uintparam = [9, 9, 9] });
        Assert.Equal(4, Boss.ZhanLingCount);
    }

    [Fact]
    public void ACityNeverHeardOfIsLockedAndWhole()
    {
        var city = Boss.GetCityInfoById(Hall);
        Assert.Equal((Hall, 0, false, 50_000_000d), (city.nid, city.nistate, city.bcanattack, city.dnowhp));
        // The answer is the very object kept in AllCityInfo, not a copy, so a change to one is
        // seen in the other.
        Assert.Same(city, Boss.AllCityInfo[Hall]);
        Assert.True(Boss.AttackIsOpen());
        Assert.False(Boss.CityAltarIsAttack(1));
        Assert.False(Boss.CityAltarIsAttack(9));
    }

    [Fact]
    public void TheDeviceKeepsALineForEachPlayer()
    {
        // Another player's line. Each line is a player id, a colon and the value, and saving must
        // leave lines of other ids alone.
        Prefs.Set(SYSGlobalBossSystem.mGuideValuePref, "1230:altars\n");
        Assert.Equal("", Boss.Guide);
        Boss.SaveGuide("outposts");
        // Replaces the line saved just before. The value has a colon of its own, so only the first
        // colon in a line may split it.
        Boss.SaveGuide("towns:2");
        Assert.Equal("towns:2", Boss.Guide);
        Assert.StartsWith("1230:altars\n", Prefs.Text(SYSGlobalBossSystem.mGuideValuePref), StringComparison.Ordinal);

        Boss.OnCircleShowed();
        Boss.SaveAdventurePref("seen");
        ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.ShowGlobalBossDie, false);
        Boss.OnWatchedMovie();
        // Clears the circle, the adventure and the guide and turns ShowGlobalBossDie back on, but
        // the watched movie stays remembered.
        Boss.ResetPref();
        Assert.Equal((false, "", "", true, true), (Boss.HasShowCircle(), Boss.GetAdventurePref(), Boss.Guide,
            Boss.HasWatchMovie(), ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.ShowGlobalBossDie, false)));
    }

    [Fact]
    public void ThePeopleOfTheTownsSpeakOfIt()
    {
        UINpcTalkControl.NpcTalkData talk = default;
        Assert.True(Boss.TryAddNpc("1026", ref talk));
        Assert.Equal((false, "My fire is lit. Now you may not sleep."), (talk.hide, talk.talkInfo));
        // A person with nothing to say returns false and also empties the data passed in, so the
        // words of 1026 don't linger.
        Assert.False(Boss.TryAddNpc("1003", ref talk));
        Assert.Equal((0, ""), (talk.id, talk.talkInfo));
        Assert.Equal((0, "", false), (Boss.GetRuinedScene(2), Boss.OnMarketCheck(1), Boss.CheckActivityLock(1)));
    }

    private static void Tell(params GlobalBossCity[] cities) =>
        Receive(SSC_GLOBALBOSS_CITYINFO, new SSCSysGlobalBossCityInfo { cityinfo = [.. cities] });

    /// <summary>
    /// Keeps the order the packet needs: orders, bought, fights, time. All four must be there, or
    /// the system refuses it.
    /// </summary>
    private static void Count(int orders, int bought, int fights, uint time) =>
        Receive(SC_GLOBALBOSS_SYSPPOWER, new GameEvent { uintparam = [(uint)orders, (uint)bought, (uint)fights, time] });
}
