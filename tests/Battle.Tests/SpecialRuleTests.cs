using Shared;
using Xunit;

namespace Battle.Tests;

/// <summary>The rules that plain armies never touch.</summary>
public sealed class SpecialRuleTests
{
    /// <param name="quality">0 is a prepared enemy's.</param>
    [Theory]
    [InlineData(6)]
    [InlineData(0)]
    public void Full_rage_lets_go_of_the_whole_set(int quality)
    {
        var battle = Fight.Begin(Fight.Mixed(), Fight.Mixed(), 5,
            battle => battle.AddWarrior(General(0) with { Quality = quality, Specialization = 1 }));
        var reads = Play(battle);
        var rage = reads.First(read => read.Action.Type == ActionType.RageSkill);
        Assert.Equal((6, 1), (rage.Action.Actor, rage.Action.Value));
        Assert.Contains(reads, read => read.Action.Type == ActionType.Attack && read.Action.Value == 161);
        Assert.Contains(reads, read => read.Action.Type == ActionType.RageDamage);
        Assert.Contains(reads, read => read.Action is { Type: ActionType.Rage, Actor: 6, Value: 0 });
    }

    [Fact]
    public void A_full_soul_gauge_casts_its_skills_in_turn()
    {
        var soul = Array.ConvertAll(Fight.Mixed(), fighter => fighter with { Skill = 0, Passives = [20044] });
        var battles = Enumerable.Range(1, 20).Select(seed => Play(Fight.Begin(soul, Fight.Mixed(), seed))
            .Where(read => read.Action is { Type: ActionType.SkillCast, Actor: < Fight.Blue })
            .Select(read => read.Action.Value).ToArray());
        var longest = battles.MaxBy(casts => casts.Length)!;
        Assert.Equal([1021, 1022], longest.Take(2));
    }

    [Theory]
    [InlineData(24133, ActionType.Shield, 0)]
    [InlineData(24163, ActionType.Attack, DamageType.Real)]
    [InlineData(24173, ActionType.SkillCast, 1014)]
    [InlineData(24183, ActionType.SkillCast, 1017)]
    [InlineData(24093, ActionType.Charge, 1)]
    public void A_talent_shows_itself_without_any_skills_help(int talent, int action, int value)
    {
        Fighter[] plain = [new(0), new(0)];
        Assert.DoesNotContain(Play(Fight.Begin(plain, plain, 1)), Shows);
        Assert.Contains(
            Play(Fight.Begin([new Fighter(0, Passives: [talent]), new Fighter(0, 70, Passives: [talent])], plain, 1)), Shows);

        bool Shows((BattleAction Action, ActionTarget[] Targets) read) =>
            (read.Action.Type, read.Action.Value) == (action, value);
    }

    [Fact]
    public void A_bonus_to_deadly_blows_makes_them_harder_not_certain()
    {
        var blows = Play(Fight.Begin([new Fighter(0)], [new Fighter(0)], 1,
            battle => battle.AddPassiveValue(1, PassiveKind.DeadlyBlow, 1000)))
            .Where(read => read.Action is { Type: ActionType.Attack, Actor: 1, Value: DamageType.Melee }).ToList();
        Assert.InRange(blows.Count(blow => blow.Targets[0].Param == 1), 0, blows.Count / 3);
    }

    [Fact]
    public void A_lent_talent_comes_on_top_of_the_own()
    {
        // Not One Step lends the kind of guard that Iron Nerves has at a higher level.
        Assert.True(Taken(caster: 1) < Taken(caster: -1));

        // Foresight strengthens whatever a skill does, so what it lends too.
        Assert.True(Taken(caster: 1, 21053) < Taken(caster: 1));

        // Of two talents of one kind that a general has himself, only the higher counts.
        Assert.Equal(Taken(caster: -1), Taken(caster: -1, 21141));

        static float Taken(int caster, int talent = 21143)
        {
            var battle = Fight.Begin([new Fighter(0, Skill: 2430, Passives: [21143, talent])], [new Fighter(0)], 1,
                battle => (battle.RoundLimit, battle.InitMorale, battle.IsManual) = (90, 12, true));
            while (!battle.IsFinished)
            {
                battle.Step(battle.Round == 40 ? caster : -1);
            }

            return battle.Statistics(1).Taken;
        }
    }

    [Fact]
    public void Late_warriors_and_summoned_units_arrive_with_the_next_ids()
    {
        var callers = Fight.Mixed();
        callers[0] = callers[0] with { Skill = 2570 };
        var battle = Fight.Begin(callers, Fight.Mixed(), 4,
            battle => Assert.Equal(5001, battle.AddWarrior(General(0) with { CsvId = 777, JoinRound = 20 })));
        var arrivals = Play(battle).Where(read => read.Action.Type == ActionType.Summon)
            .Select(read => (read.Action.Actor, read.Targets[0].Id)).ToArray();
        Assert.Equal([(777, 5001), (19001, 7), (19001, 8)], arrivals.Take(3));
    }

    [Fact]
    public void Weather_runs_through_its_pool()
    {
        var battle = Fight.Begin(Fight.Mixed(), Fight.Mixed(), 3, battle => battle.WeatherPool = 3);
        var seen = new HashSet<int>();
        while (!battle.IsFinished)
        {
            battle.Step();
            seen.Add(battle.WeatherId);
        }

        Assert.Subset(new HashSet<int> { 0, 3, 7 }, seen);
        Assert.True(seen.Count > 1);
    }

    [Fact]
    public void Equipment_tells_who_set_it_off_and_whom_it_reached()
    {
        var battle = Fight.Begin(Fight.Mixed(), Fight.Mixed(), 3, battle =>
        {
            var pit = battle.CreateEquipment(400, 10, 0);
            battle.AddEquipmentEffect(pit, new EquipmentEffect
            {
                Type = EquipmentEffect.Ability,
                Param = 2,
                Effect = Fixed.One,
                Rounds = 12,
                Side = 1,
                Range = Fixed.Amount(20),
                MaxTargets = 2,
            });
            battle.SetEquipmentTrigger(pit,
                new EquipmentTrigger { Type = 1, Side = 1, Range = Fixed.Amount(20), Arms = CardBattle.ArmBits(3) });
        });
        var reads = Play(battle);
        var fired = reads.First(read => read.Action.Type == ActionType.Equipment);
        Assert.Equal(Fight.Blue + 2, fired.Targets[0].Id);
        Assert.InRange(reads.First(read => read.Action.Type == ActionType.EquipmentTrigger).Targets.Length, 1, 2);
        Assert.Single(reads, read => read.Action is { Type: ActionType.Equipment, Value: -1 });
    }

    [Fact]
    public void Stars_count_kept_troops_and_generals()
    {
        var battle = Fight.Begin(Fight.Mixed(300), Fight.Mixed(), 1, battle =>
        {
            battle.AddStarCondition(101, 1, 0);
            battle.AddStarCondition(102, 2, 0);
        });
        battle.Finish();
        Assert.Equal((5, 2, 2), battle.Stars());
        Assert.Equal((1, 1, 0), (battle.ExtraStar(false), battle.ExtraStar(true), battle.ExtraStar(false)));
        battle = Fight.Begin(Fight.Mixed(), Fight.Mixed(300), 1);
        battle.Finish();
        Assert.Equal((0, 0, 0), battle.Stars());
    }

    [Fact]
    public void A_friend_casts_once_and_neutral_troops_now_and_then()
    {
        var battle = Fight.Begin(Fight.Mixed(), Fight.Mixed(), 2, battle =>
        {
            battle.RoundLimit = 200;
            battle.AddWarrior(General(2) with { Level = 0, Skill = 1006 });
            battle.AddWarrior(General(2) with { Skill = 1001 });
        });
        battle.Finish();
        Assert.Equal([new SkillCast(80, 20002), new SkillCast(120, 20001)], battle.Casts(2));
    }

    /// <summary>
    /// In automatic battle too. Where he would help nobody, as against cavalry that isn't there, he isn't used up.
    /// </summary>
    [Theory]
    [InlineData(1006, true)]
    [InlineData(2521, false)]
    public void A_friend_who_is_called_comes_if_he_can_help(int skill, bool helps)
    {
        Fighter[] spears = [new(0), new(0), new(0)];
        var battle = Fight.Begin(spears, spears, 2, battle => battle.AddWarrior(General(2) with { Level = 0, Skill = skill }));
        while (battle.Round < 59)
        {
            battle.Step();
        }

        Assert.Equal(helps, battle.CouldCast(20001));
        battle.Step(20001);
        Assert.Equal(helps ? [new SkillCast(60, 20001)] : [], battle.Casts(2));
        Assert.False(battle.CouldCast(20001));
    }

    [Fact]
    public void Every_general_who_is_lent_changes_the_battle()
    {
        var lent = Fight.WithTables(static () => (from card in CSVCard.Instance().m_kItems.Values
                                                  where card.nOnlyAvatar == 0
                                                  from stage in Enumerable.Range(0, 4)
                                                  let skill = card.FriendSkillAt(stage)
                                                  where skill != 0
                                                  select (Skill: skill, Arm: card.nMiliType)).Distinct().ToList());
        Assert.DoesNotContain(lent, static friend => !Changes(friend.Skill, friend.Arm));

        static bool Changes(int skill, int arm)
        {
            const int Call = 120;
            var (with, without) = (Begin(), Begin());
            while (with.Round < Call + 40)
            {
                with.Step(with.Round >= Call ? 20001 : -1);
                without.Step();
            }

            return with.Casts(2).Count == 1 && State(with) != State(without);

            CardBattle Begin() => Fight.Begin(Fight.Mixed(300), Fight.Mixed(300), 4, battle =>
            {
                battle.IsManual = true;
                battle.AddWarrior(General(2) with { Level = 0, MiliType = arm, Skill = skill });
            });

            static string State(CardBattle battle) => string.Join(' ',
                new[] { 1, Fight.Blue + 1 }.SelectMany(static first => Enumerable.Range(first, 5))
                    .Select(id => $"{battle.Hp(id)}/{battle.Force(id)}/{battle.Intelligence(id)}/{battle.X(id)}")
                    .Append($"{battle.Morale(0)}/{battle.Morale(1)}"));
        }
    }

    /// <summary>Whatever their skills are worth. The second one's is the better.</summary>
    [Theory]
    [InlineData(1 << 3, 1, 2, 1, 2)]
    [InlineData(0b101, 0b10, 1, 2, 1, 1)]
    [InlineData(0, 1 << 8, 2, 2, 2)]
    [InlineData(0, 0, 1, 2, 1)]
    public void The_armys_order_decides_who_casts(int first, int second, params int[] casters)
    {
        var battle = Fight.Begin([], Fight.Mixed(), 2, battle => Array.ForEach([(first, 1001), (second, 1006)], own =>
            battle.AddWarrior(General(0) with { Skill = own.Item2, SkillOrder = own.Item1, Troops = 3000 })));
        battle.Finish();
        Assert.Equal(casters, battle.Casts(0).Take(casters.Length).Select(static cast => cast.Caster));
    }

    [Fact]
    public void Who_can_help_nobody_loses_only_this_turn()
    {
        const int Surgeon = 1003, Blow = 1001;
        var battle = Fight.Begin([], Fight.Mixed(), 2, battle => Array.ForEach([Surgeon, Blow], skill =>
            battle.AddWarrior(General(0) with { Skill = skill, SkillOrder = skill == Surgeon ? 1 : 1 << 3, Troops = 500 })));
        battle.Finish();
        Assert.Equal(2, battle.Casts(0)[0].Caster);
        Assert.Contains(battle.Casts(0), static cast => cast.Caster == 1);
    }

    /// <summary>
    /// Otherwise the battlefield's figures would go on striking at the air: the stunned, and towers whose last target is gone.
    /// </summary>
    [Fact]
    public void Whoever_strikes_no_more_is_told_to_stand()
    {
        for (var seed = 1; seed <= 40; seed++)
        {
            var random = new Random(seed);
            var battle = Fight.Begin(Fight.Draw(random), Fight.Draw(random), seed, battle => Fight.Equip(battle, seed));
            Dictionary<int, int> strikers = [];
            while (!battle.IsFinished)
            {
                battle.Step();
                foreach (var (action, _) in Fight.Read(battle))
                {
                    if (action.Type == ActionType.Attack && (DamageType.IsNormal(action.Value) || DamageType.IsSpecial(action.Value)))
                    {
                        strikers[action.Actor] = battle.Round;
                    }
                    else if (action.Type is ActionType.Idle or ActionType.Move)
                    {
                        strikers.Remove(action.Actor);
                    }
                }

                Assert.DoesNotContain(strikers, striker =>
                    battle.Hp(striker.Key) > 0 && battle.Round - striker.Value > 2 * battle.RoundsPerSecond);
            }
        }
    }

    [Fact]
    public void Giving_up_ends_the_battle_for_blue()
    {
        var battle = Fight.Begin(Fight.Mixed(300), Fight.Mixed(), 1);
        battle.Step();
        battle.SetBlueWon();
        Assert.Equal((true, false), (battle.IsFinished, battle.RedWon));
    }

    private static WarriorSetup General(int side) =>
        new() { Side = side, Force = 100, Intelligence = 100, Troops = 100, Tactic = 1, Speed = 4, X = -50, Y = 24, Level = 1 };

    private static List<(BattleAction Action, ActionTarget[] Targets)> Play(CardBattle battle)
    {
        var reads = new List<(BattleAction, ActionTarget[])>();
        while (!battle.IsFinished)
        {
            battle.Step();
            reads.AddRange(Fight.Read(battle));
        }

        return reads;
    }
}
