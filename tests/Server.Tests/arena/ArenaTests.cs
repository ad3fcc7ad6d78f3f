using Server.Tests.fights;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.arena;

public sealed class ArenaTests : DemoTest
{
    private const int SeasonLetter = 12;
    private const int ChampionLetter = 21;

    private static readonly Reward SilverFrame = new(ERewardType.RT_Avatar, 203, 1);

    private ArenaAsset State => _demo.Last<ArenaAsset>(ProtocolType.SC_ARENA_ASSET);

    [Fact]
    public void AFightCostsAChanceAndIsScoredOnceEvenAfterAStop()
    {
        // All bots are as strong as he is, or a tenth or a fifth stronger or weaker.
        _host.As(_demo, static turn =>
        {
            foreach (var (place, bot) in turn.World.Players.Bots.Index())
            {
                Reserved.Of(bot).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] =
                    Power.Of(turn.Player) / 10 * (8 + (place % 5));
            }
        });
        _demo.Send(ProtocolType.CS_ARENA_FIND_TARGET, 0);
        _demo.CatchUp();
        var target = State.ArenaTargets![0];
        Assert.Equal([1, 2, 2, 2, 3], State.ArenaTargets.Select(static offered => offered.iPlayerType));
        _demo.Send(ProtocolType.CS_ARENA_DO_BATTLE, 0);
        Assert.Equal(Refusal.OpponentChanged, _demo.Refusal());

        _demo.Send(ProtocolType.CS_ARENA_FIND_TARGET, target.iPlayerId);
        Assert.Equal((target.strName, 5), _demo.Wait<ArenaBattleInfo>(ProtocolType.SC_ARENA_BATTLE_INFO) is var shown
            ? (shown.strName, shown.iCardID!.Count)
            : default);
        _demo.Send(ProtocolType.CS_ARENA_DO_BATTLE, 0);
        var battle = _demo.Fight(_host, report: false);
        Assert.Equal(target.strName, battle.battledata!.defence!.pname);

        _host.Restart();
        using var back = GameClient.Enter(_host, "demo");
        back.Send(ProtocolType.CS_REAL_BATTLE_INFO, battle);
        back.Send(ProtocolType.CS_REAL_BATTLE_INFO, battle);
        back.CatchUp();
        var after = back.Last<ArenaAsset>(ProtocolType.SC_ARENA_ASSET);
        Assert.Equal((State.iBattleCount - 1, State.iAdvancedBattleCount + 1), (after.iBattleCount, after.iAdvancedBattleCount));
        Assert.Single(back.Received, static message => message.Id == ProtocolType.SC_MWEAPON_BATTLE_REWARD);
    }

    /// <summary>Names change, for example, when the game speaks another language.</summary>
    [Fact]
    public void AnOpponentIsCalledAsHeIsNow()
    {
        var target = State.ArenaTargets![0].iPlayerId;
        _host.As(_demo, turn => turn.World.Players.Find(target)!.User.playername = "Called Anew");
        _demo.Send(ProtocolType.CS_ARENA_FIND_TARGET, target);
        Assert.Equal("Called Anew", _demo.Wait<ArenaBattleInfo>(ProtocolType.SC_ARENA_BATTLE_INFO).strName);
    }

    [Theory]
    [InlineData(7, 40, 0, 0, EArenaMatch.Even, true, 7, 60, 0, 0)]
    [InlineData(7, 5, 0, 0, EArenaMatch.Weaker, false, 7, 0, 0, 0)]
    [InlineData(7, 90, 0, 0, EArenaMatch.Stronger, true, 7, 100, 0, 0)]
    [InlineData(7, 100, 0, 0, EArenaMatch.Even, true, 7, 100, 1, 0b10)]
    [InlineData(7, 100, 1, 0b10, EArenaMatch.Even, true, 8, 0, 0, 0)]
    [InlineData(7, 100, 1, 0b00, EArenaMatch.Even, false, 7, 70, 0, 0)]
    [InlineData(10, 100, 4, 0b110, EArenaMatch.Even, true, 11, 0, 0, 0)]
    [InlineData(15, 330, 0, 0, EArenaMatch.Stronger, true, 15, 360, 0, 0)]
    public void ALevelIsLeftByWinningItsSeries(
        int level, int points, int fought, int won, EArenaMatch match, bool wins, int newLevel, int newPoints,
        int newFought, int newWon)
    {
        _host.As(_demo, turn =>
        {
            var arena = turn.Player.Part<ArenaAsset>();
            (arena.iArenaLevel, arena.iArenaPoint, arena.iAdvancedBattleCount, arena.iAdvancedBattleWinCount) =
                (level, points, fought, won);
            Arena.Score(turn, new ArenaTarget { iPlayerType = (int)match }, wins);
            Assert.Equal((newLevel, newPoints, newFought, newWon),
                (arena.iArenaLevel, arena.iArenaPoint, arena.iAdvancedBattleCount, arena.iAdvancedBattleWinCount));
        });
    }

    [Fact]
    public void TheDaysFirstWinIsPaidAsPromisedAlsoInASeries() => _host.As(_demo, static turn =>
    {
        var arena = turn.Player.Part<ArenaAsset>();
        var level = CSVArenaLevel.Instance().GetItem(arena.iArenaLevel)!;
        Assert.True(level.IsSeriesOn(arena.iArenaPoint));
        Assert.Equal(Rewards.Read(level.strEarlyWinnerReward)[0], Win());
        Assert.Equal(Rewards.Read(level.strAdvWinnerReward)[0], Win());

        Reward Win() => Arena.Score(turn, new ArenaTarget { iPlayerType = (int)EArenaMatch.Even }, true)[0];
    });

    [Fact]
    public void ASeasonIsPaidOnceAlsoAfterALongAbsence()
    {
        _demo.Send(ProtocolType.CS_ARENA_AUTO_BATTLE, State.ArenaTargets![0].iPlayerId);
        _demo.Wait(EGameEvent.GE_ARENA_AUTO_BATTLE_RESULT);

        var before = Letters();
        _host.Restart(() => _clock.Now += TimeSpan.FromDays(400));
        using var back = GameClient.Enter(_host, "demo");
        Assert.Equal(before + 1, Letters());
        _host.As(back, static turn => Assert.Contains(SilverFrame,
            Mails.Of(turn.Player).Last(static mail => mail.iFormIndex == SeasonLetter).attachments!
                .Select(static one => new Reward((ERewardType)one.iType, one.iParam.At(0), one.iCount))));
        var now = back.Last<ArenaAsset>(ProtocolType.SC_ARENA_ASSET);
        Assert.Equal((6, 0, 0, 10),
            (now.iArenaLevel, now.iArenaPoint, now.iAdvancedBattleCount, now.iBattleCount));
        Assert.InRange((long)now.uiSeasonEndTime - _clock.Now.ToUnixTimeSeconds(), 1, ArenaRules.SecondsASeason);

        // Nobody took part in this one.
        _host.Restart(() => _clock.Now += TimeSpan.FromDays(8));
        using var again = GameClient.Enter(_host, "demo");
        Assert.Equal(before + 1, Letters());
        again.CatchUp();
        Assert.Equal(100, again.Last<ArenaTotalRank>(ProtocolType.SC_ARENA_LAST_TOTAL_RANK).kTotalRank!.Count);

        int Letters()
        {
            var count = 0;
            _host.As(_demo, turn => count = Mails.Of(turn.Player).Count(static mail => mail.iFormIndex == SeasonLetter));
            return count;
        }
    }

    /// <summary>Several rankings share these letters.</summary>
    [Fact]
    public void TheLetterForAPlaceSaysThatItWasTheArena()
    {
        _demo.Send(ProtocolType.CS_ARENA_AUTO_BATTLE, State.ArenaTargets![0].iPlayerId);
        _demo.Wait(EGameEvent.GE_ARENA_AUTO_BATTLE_RESULT);
        _host.As(_demo, static turn =>
        {
            var arena = turn.Player.Part<ArenaAsset>();
            (arena.iArenaLevel, arena.iArenaPoint) = (CSVArenaLevel.Instance().m_kItems.Count, 100_000);
        });
        _host.Restart(() => _clock.Now += TimeSpan.FromDays(7));
        using var back = GameClient.Enter(_host, "demo");
        _host.As(back, static turn => Assert.Contains(Mails.Of(turn.Player),
            static mail => mail is { iFormIndex: ChampionLetter, strUltraParams: ["Arena"] }));
    }

    [Fact]
    public void WhoIsThereWhenASeasonEndsHearsHowItEnded()
    {
        var before = Standings();
        _clock.Now += TimeSpan.FromDays(7);
        Assert.True(SpinWait.SpinUntil(() => Standings() != before, 5000));

        long Standings()
        {
            _demo.CatchUp();
            return _demo.Last<ArenaTotalRank>(ProtocolType.SC_ARENA_LAST_TOTAL_RANK).kTotalRank!.Sum(static row =>
                (long)row.iTotalValue);
        }
    }

    [Fact]
    public void ChancesComeBackAndAreSoldFiveTimesADay()
    {
        var had = State.iBattleCount;
        _clock.Now += TimeSpan.FromHours(4.5);
        _demo.Send(ProtocolType.CS_ARENA_CANCEL, 0);
        _demo.CatchUp();
        Assert.Equal(had + 2, State.iBattleCount);

        _demo.Send(ProtocolType.CS_ARENA_ADD_BATTLE_COUNT, 0);
        _demo.CatchUp();
        Assert.Equal((had + 5, 1), (State.iBattleCount, State.iBuyBattleCount));
        _demo.Send(ProtocolType.CS_ARENA_ADD_BATTLE_COUNT, 0);
        Assert.Equal("UI_Title_Arena03", _demo.Refusal());
        _host.As(_demo, static turn =>
            (turn.Player.Part<ArenaAsset>().iBattleCount, turn.Player.Part<ArenaAsset>().iBuyBattleCount) = (0, 5));
        _demo.Send(ProtocolType.CS_ARENA_ADD_BATTLE_COUNT, 0);
        Assert.Equal("UI_TopArena09", _demo.Refusal());
        _demo.Send(ProtocolType.CS_ARENA_FIND_TARGET, State.ArenaTargets![0].iPlayerId);
        Assert.Equal("Arena_NoChance", _demo.Refusal());
    }

    [Fact]
    public void TheOperatorsSayHowManyChancesThereAreAndWhatTheyCost()
    {
        using var host = TestHost.Start(static options => options with
        {
            Settings = "[Arena]\nMaxArenaCount=20\nAddCountBuy=7\nArenaCountPrice=20\n"u8.ToArray(),
        });
        using var demo = GameClient.Enter(host, "demo");
        var (had, money) = Now();
        demo.Send(ProtocolType.CS_ARENA_ADD_BATTLE_COUNT, 0);
        demo.Send(ProtocolType.CS_ARENA_ADD_BATTLE_COUNT, 0);
        demo.CatchUp();
        Assert.Equal((had + 14, money - 40), Now());

        (int, int) Now()
        {
            var now = (0, 0);
            host.As(demo, turn => now = (turn.Player.Part<ArenaAsset>().iBattleCount, Assets.Held(turn.Player, ERewardType.RT_Money, 0)));
            return now;
        }
    }

    [Fact]
    public void OthersAreFreeFiveTimesAndThenCostDiamonds()
    {
        var money = Money();
        for (var exchange = 0; exchange < 6; exchange++)
        {
            _demo.Send(ProtocolType.CS_ARENA_FIND_TARGET, 0);
        }

        _demo.CatchUp();
        Assert.Equal(money - 10, Money());
        _clock.Now += TimeSpan.FromHours(2);
        _demo.Send(ProtocolType.CS_ARENA_FIND_TARGET, 0);
        _demo.CatchUp();
        Assert.Equal(money - 10, Money());

        int Money()
        {
            var held = 0;
            _host.As(_demo, turn => held = Assets.Of(turn.Player).money);
            return held;
        }
    }

    [Theory]
    [InlineData(EArenaBuff.None, true, 10)]
    [InlineData(EArenaBuff.None, false, 3)]
    [InlineData(EArenaBuff.Strong, true, 15)]
    [InlineData(EArenaBuff.Revenge, true, 12)]
    [InlineData(EArenaBuff.Reward, true, 15)]
    public void AFightEarnsPointsForTheDay(EArenaBuff buff, bool isWon, int points) => _host.As(_demo, turn =>
    {
        Arena.Score(turn, new ArenaTarget { iBuffType = (int)buff }, isWon);
        Assert.Equal(points, turn.Player.Part<ArenaAsset>().iPersonPoint);
    });

    [Fact]
    public void ADaysPointsOpenItsChestsAndWhatIsLeftIsSent()
    {
        const int LetterOfChests = 14;
        Assert.Equal("Arena_ChestClosed", Refused(0));
        _host.As(_demo, static turn => turn.Player.Part<ArenaAsset>().iPersonPoint = 100);
        _demo.Send(ProtocolType.CS_ARENA_GET_REWARD, 0);
        _demo.CatchUp();
        Assert.Equal((100, 0b1), (State.iPersonPoint, State.iChestInfo));
        Assert.Equal(("Level_Refused_ChestEmpty", "Arena_ChestClosed", Refusal.Malformed), (Refused(0), Refused(2), Refused(9)));

        _host.As(_demo, static turn => turn.Player.Part<ArenaAsset>().iPersonPoint = 200);
        _host.Restart(() => _clock.Now += TimeSpan.FromDays(1));
        using var back = GameClient.Enter(_host, "demo");
        var now = back.Last<ArenaAsset>(ProtocolType.SC_ARENA_ASSET);
        Assert.Equal((0, 0), (now.iPersonPoint, now.iChestInfo));
        _host.As(_demo, static turn => Assert.Single(Mails.Of(turn.Player),
            static mail => mail is { iFormIndex: LetterOfChests, attachments: [{ iCount: 30 }, { iCount: 1 }] }));

        string Refused(int chest)
        {
            _demo.Send(ProtocolType.CS_ARENA_GET_REWARD, chest);
            return _demo.Refusal();
        }
    }

    [Fact]
    public void TheLastFightsAreKeptAndShownToTheirPlayerOnly()
    {
        _demo.Send(ProtocolType.CS_ARENA_AUTO_BATTLE, State.ArenaTargets![0].iPlayerId);
        _demo.Wait(EGameEvent.GE_ARENA_AUTO_BATTLE_RESULT);
        _demo.Send(ProtocolType.CS_ARENA_EVENT, new GameEvent());
        var fight = Assert.Single(_demo.Wait<SCArenaBattleRecord>(ProtocolType.SC_ARENA_BATTLE_RECORD).fights!);
        _demo.Send(ProtocolType.CS_ARENA_EVENT, new GameEvent { strparam = [fight.id!] });
        Assert.Equal(fight.defence!.pname,
            _demo.Wait<SCArenaBattleRecord>(ProtocolType.SC_ARENA_BATTLE_RECORD).battle!.defence!.pname);

        using var other = GameClient.Enter(_host, "early");
        other.Send(ProtocolType.CS_ARENA_EVENT, new GameEvent { strparam = [fight.id!] });
        Assert.Equal(Refusal.Malformed, other.Refusal());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoIsAwayIsAttackedAndDefendsWithThePlanThatHeHasChosen(bool isStrong)
    {
        var general = 0;
        _host.As(_demo, turn =>
        {
            // The second plan has a single general.
            var own = Troops.Of(turn.Player);
            var plan = own.plans![1];
            plan.troops!.Skip(1).ToList().ForEach(static troop => troop.commandercardguid = 0);
            plan.troops![0].commandercardguid = own.InUse.troops![0].commandercardguid;
            own.defenders = [new ValuePair { key = (int)EBattleType.EBT_Arena_PVP, value = isStrong ? own.inUse : 1 }];
            general = Cards.Find(turn.Player, plan.troops[0].commandercardguid)!.cardID;
        });
        _host.Restart(() => _clock.Now += TimeSpan.FromHours(13));
        using var back = GameClient.Enter(_host, "demo");
        back.Send(ProtocolType.CS_ARENA_EVENT);
        var fights = back.Wait<SCArenaBattleRecord>(ProtocolType.SC_ARENA_BATTLE_RECORD).fights!.TakeLast(3).ToList();
        Assert.All(fights, fight => Assert.Equal(("Demo", isStrong ? 5 : 1), (fight.defence!.pname, fight.defence.csvid!.Count)));
        Assert.All(fights, fight => Assert.Contains(general, fight.defence!.csvid!));
        var broken = fights.Where(static fight => fight.bwin).Select(static fight => fight.attack!.pname).Distinct().ToList();
        Assert.True(isStrong || broken.Count > 0);
        Assert.Equal(broken.Count > 0, back.Last<ArenaAsset>(ProtocolType.SC_ARENA_ASSET).ArenaTargets!
            .Exists(target => target.iBuffType == (int)EArenaBuff.Revenge && broken.Contains(target.strName)));
    }

    [Fact]
    public void TheWindowListsWhatTheSeasonPays()
    {
        var paid = new List<string>();
        _host.World.Ask(_ => paid = [.. CSVArenaSeasonReward.Instance().m_kItems.Values.Select(static row =>
            $"{row.id} {row.nLevelType} {row.strNormalReward} {row.strStoneReward}")]);
        _host.World.Ask(_ => Assert.Equal(paid, CSVArenaSeasonRewardClient.Instance().m_kItems.Values.Select(static row =>
            $"{row.id} {row.nType} {row.strReward1} {row.strReward2}")));
    }
}
