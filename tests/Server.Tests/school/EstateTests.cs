using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Server.Tests.school;

/// <summary>The demo has estates of the levels 5 to 1; the last is closed again here.</summary>
public sealed class EstateTests : DemoTest
{
    private const int Closed = 5;

    /// <summary>
    /// A robber may come while the demo is away.
    /// He takes no more than this part of what all estates still hold.
    /// </summary>
    private const double RobbersShare = 0.06;

    public EstateTests()
    {
        _host.As(_demo, static turn =>
        {
            School.Estates(turn.Player).arrUnit![Closed] = new();
            School.Estates(turn.Player).arrTask!.RemoveAll(static task => task.iStartTime != 0);
        });
    }

    [Theory]
    [InlineData(2, 120)]
    [InlineData(8, 480)]
    [InlineData(24 * 365, 480)]
    public void AnAbsenceIsHarvestedOnceAndNeverMoreThanThereIsRoomFor(int hours, int minutes)
    {
        _demo.Send(CS_RES_PRODUCE_GET_RES, new CSHarvestResUnit { unitindex = 0 });
        _demo.Wait(EGameEvent.GE_HarvestResMsg);
        Do($"time {hours}");
        var (souls, most) = (Souls(), minutes * Read(static _ => Estates.Rate(0, 5)));
        var robbed = (int)(RobbersShare * Read(Manor.Stored));

        _demo.Send(CS_RES_PRODUCE_GET_RES, new CSHarvestResUnit { unitindex = 0 });
        var told = _demo.Wait(EGameEvent.GE_HarvestResMsg).intparam!;
        Assert.Equal((0, 2), (told[0], told[3]));
        Assert.InRange(told[1], most - robbed, most);
        Assert.InRange(told[2], told[1] / 2, told[1]);
        Assert.Equal(souls + told[1] + told[2], Souls());

        _demo.Send(CS_RES_PRODUCE_GET_RES, new CSHarvestResUnit { unitindex = 0 });
        Assert.Equal("Estate_Refused_Empty", _demo.Refusal());
    }

    [Fact]
    public void AnEstateIsOpenedForEitherCurrencyAndKeepsWhatItHeldWhenItRises()
    {
        var row = Read(static _ => CSVResProductUnit.Instance().Find(Closed, 1)!);
        var souls = Souls();
        Assert.Equal((1, 0), Level(Build(Closed, 1), Closed));
        Assert.Equal(souls - row.nCardSoul, Souls());

        Do("time 1");
        Assert.Equal((2, row.nRate * 60), Level(Build(Closed, 2), Closed));
        _demo.Send(CS_RES_PRODUCE_OPEN_UNIT, new CSOpenResUnit { unitindex = 99, ipaytype = 1 });
        Assert.Equal(Refusal.Malformed, _demo.Refusal());
    }

    [Fact]
    public void AnErrandNeedsFitGeneralsKeepsThemAndPaysOnceWhenItsTimeIsOver()
    {
        Build(Closed, 1);
        var task = Read(static turn => School.Estates(turn.Player).arrTask!.First(task => task.iStartTime == 0));
        var team = Read(turn => Cards.Of(turn.Player).cards!
            .Where(card => Errands.Met(turn, task.iCsvTaskId, [card.guid]) > 0 && CardsAtWork.Why(turn, card.guid) is null)
            .Select(static card => card.guid).Take(TaskTeams.Most).ToList());
        Assert.Equal("UI_ResProduceNotice10", Start(task.iTaskId, []));
        var promised = Read(turn => CSVResProductTaskReward.Instance().TiersOf(task.iCsvTaskId)
            .Count(tier => tier.Conditions <= Errands.Met(turn, task.iCsvTaskId, team)));
        Assert.Null(Start(task.iTaskId, team));
        Assert.Equal("Estate_Refused_OnErrand",
            Start(Read(static turn => School.Estates(turn.Player).arrTask!.First(task => task.iStartTime == 0)).iTaskId, team));
        _demo.Send(CS_CARD_DECOMPOSE, new CSCardDecompose { cardguid = [team[0]] });
        Assert.Equal("Estate_Refused_OnErrand", _demo.Refusal());
        Assert.Equal(Refusal.NotEarned, Finish(task.iTaskId));

        Do("time 16");

        // Even if they have lost all that they were chosen for.
        Read(turn =>
        {
            var running = School.Estates(turn.Player).arrTask!.Find(other => other.iTaskId == task.iTaskId)!;
            return (running.arrResCard, running.iPlunderedLevel) = ([], []);
        });
        Assert.Null(Finish(task.iTaskId));
        Assert.Equal(promised, _demo.Last<SCNormalRewardInfo>(SC_NORMAL_REWARD_INFO).goods!.Count);
        Assert.Equal(Refusal.Gone, Finish(task.iTaskId));
        Assert.Equal(3, Read(static turn => School.Estates(turn.Player).arrTask!.Count(static task => task.iStartTime == 0)));
    }

    [Fact]
    public void APlunderIsPaidForFoughtOnceAndBringsWhatWasOffered()
    {
        var souls = Souls();
        _demo.Send(CS_PVP_FIND_RES_TARGET, new CSPvPFindTarget { pvptype = 1 });
        var target = _demo.Wait<SCPvPInfo>(SC_PVP_INFO);
        var price = souls - Souls();
        Assert.InRange(price, 1, Read(static turn => Plunder.OneWin(turn.Player)));

        // So that the outcome doesn't depend on who was found.
        _host.As(_demo, turn =>
            Troops.Of(turn.World.Players.Find(target.ntargetplayerid) ?? turn.Player).For(EBattleType.EBT_RES_PRODUCE_PVP));
        var isCamp = target.battleType == (int)EBattleType.EBT_PlunderPVEBattle;
        _demo.Send(CS_RES_PRODUCE_DO_PLUNDER, new CSStartPvP { nid = -5 });
        Assert.Equal(Refusal.Gone, _demo.Refusal());
        _demo.Send(CS_RES_PRODUCE_DO_PLUNDER, new CSStartPvP { nid = isCamp ? target.ntargetplayerid : target.nid });
        var won = _demo.Fight(_host).bWin;
        var state = _demo.Wait<SCResourceProduceAsset>(SC_RES_PRODUCE_SYNC_STAT);
        Assert.Equal(won ? 1 : 0, state.successcount);
        if (won && !isCamp)
        {
            Assert.True(Souls() >= souls - price + target.resourcevalue);
        }

        _demo.Send(CS_RES_PRODUCE_DO_PLUNDER, new CSStartPvP { nid = target.nid });
        Assert.Equal(Refusal.Gone, _demo.Refusal());
        Assert.Equal(target.nid, _demo.Last<SCPvPInfo>(SC_PVP_INFO).nid);
    }

    [Fact]
    public void ATargetThatWasPaidForIsStillThereAfterALogin()
    {
        _demo.Send(CS_PVP_FIND_RES_TARGET, new CSPvPFindTarget { pvptype = 1 });
        var target = _demo.Wait<SCPvPInfo>(SC_PVP_INFO);
        _host.Restart();
        _demo = GameClient.Enter(_host, "demo");
        Assert.Equal(target.nid, _demo.Last<SCPvPInfo>(SC_PVP_INFO).nid);
    }

    [Fact]
    public void ARefreshBringsAsManyOtherErrandsEvenWithAllTeamsAway()
    {
        Build(Closed, 1);
        Read(static turn => School.Estates(turn.Player).arrTask!.ConvertAll(static task => task.iStartTime = 1));
        Do("level 7");
        _demo.Send(CS_RES_PRODUCE_REFRESH_TASK, new CSRefreshResTask());
        _demo.Wait(SC_RES_PRODUCE_SYNC_STAT);
        var before = Offered();
        _demo.Send(CS_RES_PRODUCE_REFRESH_TASK, new CSRefreshResTask());
        _demo.Wait(SC_RES_PRODUCE_SYNC_STAT);
        Assert.Equal((TaskTeams.Offered, TaskTeams.Offered), (before.Count, Offered().Except(before).Count()));

        List<int> Offered() => Read(static turn => School.Estates(turn.Player).arrTask!
            .Where(static task => task.iStartTime == 0).Select(static task => task.iCsvTaskId).ToList());
    }

    [Fact]
    public void RobbersTakeLittleComeSeldomAndLeaveAnAddress()
    {
        var stored = Read(Manor.Stored);
        for (var raid = 0; raid < 12; raid++)
        {
            Do("raid");
        }

        _demo.CatchUp();
        var log = _demo.Last<EnemyAsset>(SC_ENEMY_ASSET).arrEnemyItem!;
        Assert.InRange(log.Count, 1, 10);
        Assert.All(log, entry => Assert.InRange(entry.LostRes, 1, Read(static turn => Plunder.OneWin(turn.Player))));
        Assert.InRange(Read(Manor.Stored), stored * 0.5, stored);
        Assert.All(log, entry => Assert.NotNull(Read(turn =>
            Records.Find(turn.World, Raids.RecordOf(turn.World, $"{entry.iEnemyPID}:{entry.LastTime}")))));

        if (log.Find(static entry => entry.iType == (int)ERaidResult.Held) is { } held)
        {
            var souls = Souls();
            _demo.Send(CS_RES_GET_ENEMY_REWARD, new CSPvPFindTarget { pvptype = 2, targetid = held.RecordID });
            Assert.DoesNotContain(_demo.Wait<EnemyAsset>(SC_ENEMY_ASSET).arrEnemyItem ?? [],
                entry => entry.RecordID == held.RecordID);
            Assert.Equal(souls + held.LostRes, Souls());
        }

        if (log.Find(static entry => entry.iType == (int)ERaidResult.Lost) is { } lost)
        {
            var souls = Souls();
            _demo.Send(CS_PVP_FIND_RES_TARGET, new CSPvPFindTarget { pvptype = 2, targetid = lost.RecordID });
            Assert.Equal((lost.iEnemyPID, souls), (_demo.Wait<SCPvPInfo>(SC_PVP_INFO).ntargetplayerid, Souls()));

            // It is free, so asking again brings nothing better.
            Assert.Single(Enumerable.Range(0, 20).Select(_ =>
            {
                _demo.Send(CS_PVP_FIND_RES_TARGET, new CSPvPFindTarget { pvptype = 2, targetid = lost.RecordID });
                return _demo.Wait<SCPvPInfo>(SC_PVP_INFO).targetPlunderInfo?.csvTaskId;
            }).Distinct());
        }
    }

    [Fact]
    public void WhoIsAwayForAWeekIsRobbedOnceOrTwice()
    {
        Do("time 168");
        _demo.CatchUp();
        Assert.InRange(Read(static turn => turn.Player.Look<EnemyAsset>().arrEnemyItem?.Count ?? 0), 1, 10);
    }

    private static (int, int) Level(SCResourceProduceAsset state, int unit) =>
        (state.arrUnit![unit].iLevel, state.arrUnit[unit].leftRes);

    // The newest state: around midnight the new day sends one too.
    private SCResourceProduceAsset Build(int unit, int payment)
    {
        _demo.Send(CS_RES_PRODUCE_OPEN_UNIT, new CSOpenResUnit { unitindex = unit, ipaytype = payment });
        _demo.CatchUp();
        return _demo.Last<SCResourceProduceAsset>(SC_RES_PRODUCE_SYNC_STAT);
    }

    private string? Start(int task, List<int> team) =>
        Refused(CS_RES_PRODUCE_START_TASK, new CSStartResTask { iTaskId = task, arrCardGuid = team });

    private string? Finish(int task) => Refused(CS_RES_PRODUCE_FINISH_TASK, new CSFinishResTask { iTaskId = task });

    private string? Refused(ProtocolType id, object request)
    {
        var before = _demo.Received.Count;
        _demo.Send(id, request);
        _demo.CatchUp();
        return _demo.Received.Skip(before).Where(static message => message.Id == SC_GAME_EVENT)
            .Select(message => _demo.Read<GameEvent>(message.Body))
            .FirstOrDefault(static told => told.eventtype == (int)EGameEvent.GE_PopMessageBox)?.strparam?[0];
    }

    private int Souls() => Read(static turn => Assets.Of(turn.Player).cardsoul);
}
