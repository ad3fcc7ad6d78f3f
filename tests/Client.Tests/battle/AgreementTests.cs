using Client.Tests.ui;
using Server;
using Shared;
using velmorprotocol;
using Xunit;
using static Client.LogicDllInterface;
using BattleRules = Battle.BattleRules;

namespace Client.Tests.battle;

/// <summary>A battle is the same for whoever fights it again: the server, a replay, and the defender's replay.</summary>
public sealed class AgreementTests : WindowTest
{
    private const int Blue = 10000;

    private static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    [Fact]
    public void The_client_the_server_and_both_replays_agree_on_a_thousand_fights()
    {
        var rules = BattleRules.Load();
        HashSet<ActionType> seen = [];
        var (wins, casts) = (0, 0);
        for (var seed = 0; seed < 1000; seed++)
        {
            var battle = RandomBattles.Draw(seed);
            Battle.Fight(battle, false, false);
            PlayByHand(new Random(seed), seed % 8 == 0 ? seed / 4 : int.MaxValue, seen);
            var played = Outcome(Blue);
            var report = new BattleInfo { battledata = Copy(battle) };
            Battle.UpdateBattleState();
            Battle.FillRealBattleData(report, report.battledata);
            var dealt = Enumerable.Range(1, battle.attack!.warriors!.Count).Sum(id => (long)Dealt(id));
            (wins, casts) = (wins + (report.bWin ? 1 : 0), casts + report.battledata.attack!.skillQueue!.items!.Count);

            var checkedFight = new Referee(rules, new BattleInfo { battledata = Copy(battle) }).Follow(report);
            Assert.Equal(
                (seed, report.bWin, report.iround, report.iGetStar, dealt),
                (seed, checkedFight.Won, checkedFight.Info.iround, checkedFight.Stars, checkedFight.Damage));

            var record = checkedFight.Data;
            Assert.Equal((seed, played), (seed, Replay(record, false)));
            if (record.npc is null)
            {
                SYSBattleSystem.TurnRound(record);
                Assert.Equal((seed, played), (seed, Replay(record, true)));
            }
        }

        Assert.InRange(wins, 300, 700);
        Assert.True(casts > 2000);
        ActionType[] neverPlayed =
            [ActionType.AT_NONE, ActionType.AT_SKILLAFFECT, ActionType.AT_PK_START, ActionType.AT_PK_END, ActionType.AT_TIMEOUT];
        Assert.Empty(Enum.GetValues<ActionType>().Except(neverPlayed).Except(seen));
    }

    [Fact]
    public void A_record_without_casts_replays_without_casts()
    {
        Replay(RandomBattles.Draw(1), false);
        Assert.Equal((1, 0, 0), (GetBattleFinished(), GetSkillCastCount(0), GetSkillCastCount(1)));
    }

    [Fact]
    public void A_report_gets_no_cast_that_a_player_could_not_have_made()
    {
        var battle = RandomBattles.Draw(3);
        battle.npc!.warriors!.ForEach(neutral => neutral.nSkillID = 1001);
        var report = new BattleInfo { bWin = true, battledata = Copy(battle) };
        SkillCastQueue Always(params int[] casters) => new()
        {
            items = [.. from round in Enumerable.Range(1, 300)
                        from caster in casters
                        select new SkillCastQueue.Item { castFrame = round, casterGID = caster }],
        };
        report.battledata.attack!.skillQueue = Always(1, 2, 3, Blue + 1, 20001);
        report.battledata.npc!.skillQueue = Always(20001, 20002);

        var fought = new Referee(BattleRules.Load(), new BattleInfo { battledata = battle }).Follow(report).Data;
        Assert.All(fought.attack!.skillQueue!.items!, cast => Assert.Equal(1, cast.casterGID));
        Assert.Single(fought.npc!.skillQueue!.items!, cast => cast.casterGID == 20001);
        Assert.InRange(fought.npc.skillQueue.items!.Count(cast => cast.casterGID == 20002), 1, 2);
    }

    private static BattleData Copy(BattleData battle) => NetReciever.Serializer.DeepClone(battle)!;

    private static float Dealt(int id)
    {
        GetWarriorBattleResultStatistics(id, out var dealt, out _, out _, out _, out _);
        return dealt;
    }

    // The player asks for skills at any moment, now and then switches between hand and automatic, and may give up.
    private static void PlayByHand(Random random, int patience, HashSet<ActionType> seen)
    {
        while (GetBattleFinished() == 0 && GetCurResolvedRound() < patience)
        {
            if (random.Next(60) == 0)
            {
                SetPlayerManual(0, random.Next(2));
            }

            GoNextRound(random.Next(8) != 0 ? -1 : random.Next(12) == 0 ? 20001 : random.Next(1, 6));
            Battle.RecieveBattleResult();
            seen.UnionWith(Battle.m_kBattleResult!.frames![0].actions!.Select(action => (ActionType)action.actionType));
        }

        SetBlueSideWin();
    }

    private static string Replay(BattleData record, bool turned)
    {
        record.runmode = (int)EDllRunMode.RM_REPLAY;
        Battle.Fight(record, turned, false);
        DoServerVerify();
        return Outcome(turned ? 0 : Blue);
    }

    /// <summary>As the recorded attacker sees it, whichever ids the defender has.</summary>
    private static string Outcome(int defender)
    {
        var lives = from side in new[] { Blue - defender, defender }
                    from place in Enumerable.Range(1, 5)
                    select GetHP(side + place);
        return $"{GetCurResolvedRound()} {GetRedSideWin() == 1 == (defender == Blue)} {string.Join(' ', lives)}";
    }
}
