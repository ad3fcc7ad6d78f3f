using Server.Tests.fights;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.arena;

public sealed class TopArenaTests : DemoTest
{
    private const int Chance = (int)ENormalRewardType.RNT_TOPARENA_CHANCE;

    [Fact]
    public void AnOpponentIsFoundAndFoughtByTheServer()
    {
        var before = Ask(ETopArenaOp.ETA_INFO);
        Assert.Null(before.kBattleAbstract);
        var found = Ask(ETopArenaOp.ETA_FIND_TARGET);
        Assert.Equal((1, 5), (found.iOpType, found.kBattleAbstract!.defence!.csvid!.Count));

        _demo.Send(ProtocolType.CS_TOPARENA, new GameEvent { eventtype = (int)ETopArenaOp.ETA_DO_BATTLE });
        var battle = _demo.Wait<BattleInfo>(ProtocolType.SC_PRO_BATTLE_INFO);
        var after = _demo.Wait<SCTopArena>(ProtocolType.SC_TOPARENA);
        Assert.Equal(found.kBattleAbstract.defence.pname, battle.battledata!.defence!.pname);
        Assert.Equal((before.iMyScore + (battle.bWin ? 30 : -10), before.iBattleChance - 1),
            (after.iMyScore, after.iBattleChance));

        // One who was fought or let go has to be found again, and a report changes nothing.
        _demo.Send(ProtocolType.CS_REAL_BATTLE_INFO, battle);
        _demo.Send(ProtocolType.CS_TOPARENA, new GameEvent { eventtype = (int)ETopArenaOp.ETA_DO_BATTLE });
        Assert.Equal(Refusal.Gone, _demo.Refusal());
        Assert.Equal(after.iMyScore, Ask(ETopArenaOp.ETA_INFO).iMyScore);
    }

    [Fact]
    public void WhoClimbsMeetsStrongerOnes()
    {
        Assert.InRange(MetAt(1000), 1, 30_000);
        Assert.InRange(MetAt(1600), 40_000, 100_000);
        Assert.InRange(MetAt(2500), 90_000, 125_000);

        int MetAt(int score)
        {
            _host.As(_demo, turn => turn.Player.Part<TopArenaStanding>().score = score);
            Ask(ETopArenaOp.ETA_FIND_TARGET);
            var power = 0;
            _host.As(_demo, turn => power = Power.Of(turn.World.Players.Find(turn.Player.Part<TopArenaStanding>().target)!));
            return power;
        }
    }

    [Fact]
    public void RewardsAreTakenOnceAndOnlyWhenEarned()
    {
        var state = Ask(ETopArenaOp.ETA_GET_REWARD, (int)ETopArenaReward.Title, 3);
        Assert.Equal(0b1110, state.iRiseReward);
        Assert.Equal(Refusal.AlreadyDone, Refused((int)ETopArenaReward.Title, 3));
        Assert.Equal(Refusal.NotEarned, Refused((int)ETopArenaReward.Title, 5));
        Assert.Equal([4], Ask(ETopArenaOp.ETA_GET_REWARD, (int)ETopArenaReward.Advance, 4).iStageRewardLevels!);
        Assert.Equal(Refusal.NotEarned, Refused((int)ETopArenaReward.Advance, 5));
        Assert.Equal(Refusal.Malformed, Refused((int)ETopArenaReward.Place, 1));

        string Refused(params int[] numbers)
        {
            _demo.Send(ProtocolType.CS_TOPARENA,
                new GameEvent { eventtype = (int)ETopArenaOp.ETA_GET_REWARD, intparam = [.. numbers] });
            return _demo.Refusal();
        }
    }

    [Fact]
    public void TheDaysFightsOpenItsChests()
    {
        Ask(ETopArenaOp.ETA_FIND_TARGET);
        _demo.Send(ProtocolType.CS_TOPARENA, new GameEvent { eventtype = (int)ETopArenaOp.ETA_DO_BATTLE });
        var won = _demo.Wait<BattleInfo>(ProtocolType.SC_PRO_BATTLE_INFO).bWin;
        var fought = _demo.Wait<SCTopArena>(ProtocolType.SC_TOPARENA);
        Assert.Equal((1, 0, won), (fought.iBattleCount, fought.iActiveReward, fought.bFirstReward));
        Assert.Equal(0b1, Ask(ETopArenaOp.ETA_GET_REWARD, (int)ETopArenaReward.Active, 0).iActiveReward);
        _demo.Send(ProtocolType.CS_TOPARENA,
            new GameEvent { eventtype = (int)ETopArenaOp.ETA_GET_REWARD, intparam = [(int)ETopArenaReward.Active, 1] });
        Assert.Equal("Arena_ChestClosed", _demo.Refusal());

        // An open window learns of the new day.
        _clock.Now += TimeSpan.FromDays(1);
        var next = _demo.Wait<SCTopArena>(ProtocolType.SC_TOPARENA);
        Assert.Equal((0, 0, false), (next.iBattleCount, next.iActiveReward, next.bFirstReward));
    }

    [Fact]
    public void WhoIsAwayIsAttackedAtMostThreeTimesAndCanWatchIt()
    {
        var before = Ask(ETopArenaOp.ETA_READ_RECORD);
        Assert.DoesNotContain(before.kTopArenaRecord!, static record => !record.bIsRead);
        _host.Restart(() => _clock.Now += TimeSpan.FromHours(30));

        using var back = GameClient.Enter(_host, "demo");
        back.Send(ProtocolType.CS_TOPARENA, new GameEvent());
        var log = back.Wait<SCTopArena>(ProtocolType.SC_TOPARENA).kTopArenaRecord!.FindAll(static record => !record.bIsRead);
        Assert.Equal(3, log.Count);
        var times = log.ConvertAll(static record =>
            long.Parse(record.kBattleData!.id!.Split(':')[1], System.Globalization.CultureInfo.InvariantCulture));
        Assert.Equal(times.Order(), times);
        Assert.InRange(_clock.Now.ToUnixTimeSeconds() - times[0], 8 * 3600, 9 * 3600);
        Assert.All(log, static record => Assert.Equal(record.kBattleData!.fromwin ? -20 : 10, record.iScore));
    }

    [Fact]
    public void ASeasonEndsWithALetterAndBeginsAnew()
    {
        Ask(ETopArenaOp.ETA_FIND_TARGET);
        Ask(ETopArenaOp.ETA_DO_BATTLE);
        _host.As(_demo, static turn => turn.Player.Part<TopArenaStanding>().score = 2500);
        _host.Restart(() => _clock.Now += TimeSpan.FromDays(14));

        using var back = GameClient.Enter(_host, "demo");
        back.Send(ProtocolType.CS_TOPARENA, new GameEvent());
        var state = back.Wait<SCTopArena>(ProtocolType.SC_TOPARENA);
        Assert.Equal((true, 2, 0, 1655), (state.bIsNewSeason, state.iSeasonId, state.iRiseReward, state.iHistoryMaxScore));

        // Of the attacks only those of the last week are listed.
        Assert.Equal(3, state.kTopArenaRecord!.Count);
        _host.As(_demo, static turn => Assert.Single(Mails.Of(turn.Player), static mail => mail.iFormIndex is >= 121 and <= 125));

        back.Send(ProtocolType.CS_TOPLIST_QUERY, (int)ERankType.ERT_TopArena_Last);
        var last = back.Wait<SCTopList>(ProtocolType.SC_TOPLIST_REP);
        Assert.Equal(100, last.topItems!.Count);
        Assert.True(last.selfParam > 0);
    }

    [Fact]
    public void WhoOpensItDuringASeasonBeginsWithThePointsOfHisPowerThen()
    {
        using var early = GameClient.Enter(_host, "early");
        _host.As(early, static turn =>
        {
            Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = 50_000;
            Limits.OpenDue(turn);
        });
        early.Send(ProtocolType.CS_TOPARENA, new GameEvent());
        Assert.Equal(1400, early.Wait<SCTopArena>(ProtocolType.SC_TOPARENA).iMyScore);
    }

    /// <summary>The arena opens by power alone, and its opening may be told later.</summary>
    [Fact]
    public void WhoPlaysBeforeTheOpeningIsToldKeepsHisPoints()
    {
        using var early = GameClient.Enter(_host, "early");
        _host.As(early, static turn => Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = 50_000);
        early.Send(ProtocolType.CS_TOPARENA, new GameEvent());
        Assert.Equal(1400, early.Wait<SCTopArena>(ProtocolType.SC_TOPARENA).iMyScore);
        _host.As(early, static turn =>
        {
            turn.Player.Part<TopArenaStanding>().score += 30;
            Limits.OpenDue(turn);
        });
        early.Send(ProtocolType.CS_TOPARENA, new GameEvent());
        Assert.Equal(1430, early.Wait<SCTopArena>(ProtocolType.SC_TOPARENA).iMyScore);
    }

    [Fact]
    public void ChancesAreFilledUpEveryDayAndBoughtUpToALimit()
    {
        for (var bought = 1; bought <= 5; bought++)
        {
            Assert.Equal((5 + bought, bought),
                Ask(ETopArenaOp.ETA_BUY_CHANCE) is var state ? (state.iBattleChance, state.iChanceBuyCount) : default);
        }

        _demo.Send(ProtocolType.CS_TOPARENA, new GameEvent { eventtype = (int)ETopArenaOp.ETA_BUY_CHANCE });
        Assert.Equal("UI_TopArena08", _demo.Refusal());
        _host.As(_demo, static turn => Assets.Add(turn.Player, ERewardType.RG_NORMAL, -8, Chance));
        _demo.Send(ProtocolType.CS_TOPARENA, new GameEvent { eventtype = (int)ETopArenaOp.ETA_BUY_CHANCE });
        Assert.Equal("UI_TopArena09", _demo.Refusal());

        _host.Restart(() => _clock.Now += TimeSpan.FromDays(1));
        using var back = GameClient.Enter(_host, "demo");
        _host.As(back, static turn => Assert.Equal(5, Assets.Held(turn.Player, ERewardType.RG_NORMAL, Chance)));
    }

    private SCTopArena Ask(ETopArenaOp operation, params int[] numbers)
    {
        _demo.Send(ProtocolType.CS_TOPARENA, new GameEvent { eventtype = (int)operation, intparam = [.. numbers] });
        return _demo.Wait<SCTopArena>(ProtocolType.SC_TOPARENA);
    }
}
