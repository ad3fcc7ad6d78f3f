using Shared;
using Xunit;

namespace Battle.Tests;

public sealed class RuleTests
{
    private static readonly int[] _charges = Fight.WithTables(() => CSVUnitSkillCharge.Instance().m_kItems.Keys.ToArray());

    // What the battlefield shows is the sum of the actions, so it must come to what the battle holds.
    [Fact]
    public void Troops_are_conserved_whatever_fights()
    {
        for (var seed = 1; seed <= 400; seed++)
        {
            var random = new Random(seed);
            var battle = Fight.Begin(Fight.Draw(random), Fight.Draw(random), seed, battle =>
            {
                battle.WeatherPool = 1;
                if (seed % 2 == 0)
                {
                    Fight.Equip(battle, seed);
                }
            });
            var shown = new Dictionary<int, Bar>();
            var ids = Enumerable.Range(1, battle.WarriorCount(0))
                .Concat(Enumerable.Range(Fight.Blue + 1, battle.WarriorCount(1))).ToList();
            ids.ForEach(id => shown[id] = new Bar(battle.Hp(id)));
            while (!battle.IsFinished)
            {
                battle.Step();
                foreach (var (action, targets) in Fight.Read(battle))
                {
                    Show(battle, shown, ids, action, targets);
                }

                foreach (var id in ids)
                {
                    Assert.True(Math.Abs(shown[id].Hp - battle.Hp(id)) < 1,
                        $"seed {seed}, round {battle.Round}, warrior {id}: {shown[id].Hp} shown, {battle.Hp(id)} held");
                }

                Assert.InRange(battle.Morale(0), 0, 12);
                Assert.InRange(battle.Morale(1), 0, 12);
            }

            Assert.Contains(Fight.Read(battle), read => read.Action.Type == ActionType.Win);

            // What equipment does counts as dealt by nobody.
            var byEquipment = ids.Sum(id => (double)battle.Statistics(id).Taken - battle.Statistics(id).Dealt);
            Assert.InRange(byEquipment, -1, seed % 2 == 0 ? double.MaxValue : 1);
        }
    }

    [Fact]
    public void Every_skill_of_the_game_finds_its_moment()
    {
        var never = Fight.Skills.Where(skill => !Enumerable.Range(1, 6).Any(seed => IsCast(skill, seed))).ToArray();
        Assert.Empty(never);
    }

    [Fact]
    public void Every_battle_ends_with_a_win_and_stays_as_it_ended()
    {
        var battle = Fight.Begin(Fight.Mixed(), Fight.Mixed(), 3);
        battle.Finish();
        var (round, won, stars) = (battle.Round, battle.RedWon, battle.Stars());
        for (var more = 0; more < 20; more++)
        {
            Assert.Contains(Fight.Read(battle), read => read.Action.Type == ActionType.Win);
            battle.Step(1);
        }

        Assert.Equal((round, won, stars), (battle.Round, battle.RedWon, battle.Stars()));
    }

    /// <summary>Also while his army casts by itself.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_casts_what_the_morale_pays_once(bool isManual)
    {
        var battle = Fight.Begin(Fight.Mixed(), Fight.Mixed(), 1, battle => battle.IsManual = isManual);
        battle.Step(5);
        var before = battle.Morale(0);
        Assert.Equal([new SkillCast(1, 5)], battle.Casts(0));
        battle.Step(5);
        Assert.Single(battle.Casts(0));
        Assert.InRange(before, 0, 0.1f);
    }

    [Fact]
    public void A_battle_without_an_end_stops_at_its_limit()
    {
        var battle = Fight.Begin([new Fighter(0, 0)], [new Fighter(0, 0)], 1, battle => battle.RoundLimit = 50);
        battle.Finish();
        Assert.Equal((50, ActionType.Win), (battle.Round, Fight.Read(battle).Last().Action.Type));
        battle = Fight.Begin([], [], 1);
        battle.Finish();
        Assert.Equal((1, ActionType.Win), (battle.Round, Fight.Read(battle).Last().Action.Type));
    }

    [Fact]
    public void Absurd_input_is_refused_or_clamped()
    {
        var log = new List<string>();
        var battle = new CardBattle(Fight.Rules, log.Add);
        Assert.Equal(-1, battle.AddWarrior(new WarriorSetup { MiliType = 99 }));
        Assert.Equal(-1, battle.AddWarrior(new WarriorSetup { Side = 3 }));
        var strange = new WarriorSetup
        {
            Force = float.NaN,
            Intelligence = float.PositiveInfinity,
            Troops = float.MaxValue,
            X = float.NegativeInfinity,
            Y = float.NaN,
            Skill = -7,
            Tactic = 12345,
            Range = float.NaN,
            Speed = 1e30f,
        };
        var red = battle.AddWarrior(strange);
        battle.AddWarrior(strange with { Side = 1, Force = 1e20f, Troops = -5, SkillOrder = -1 });
        battle.AddPassive(red, 999999, false);
        battle.AddPassive(4711, 20021, false);
        battle.AddPassiveValue(red, 1 << 30, int.MinValue);
        battle.AddPassiveValue(red, 10, int.MaxValue);
        battle.SetTechRestraint(0, float.NaN, -1, float.MaxValue);
        battle.QueueCast(9, 1, 1);
        battle.InitMorale = float.NaN;
        battle.Start(int.MinValue);
        battle.Finish();
        Assert.True(battle.IsFinished);
        Assert.InRange(battle.Round, 1, 3000);
        Assert.All(["type 99", "side 3", "Force of NaN", "Troops of -5", "setup.X of", "no skill -7", "no passive 999999"],
            told => Assert.Contains(log, line => line.Contains(told, StringComparison.Ordinal)));
    }

    [Fact]
    public void No_mix_of_wild_numbers_hangs_or_breaks_a_battle()
    {
        float[] wild = [float.NaN, float.MaxValue, float.MinValue, 3.04e6f, 1e9f, -1, 0, 0.001f, 50];
        for (var seed = 1; seed <= 150; seed++)
        {
            var random = new Random(seed);
            float Any() => Fight.Pick(wild, random);
            var battle =
                new CardBattle(Fight.Rules) { InitMorale = Any(), CostFactor = Any(), CostMore = Any(), RoundLimit = 300 };
            for (var place = 0; place < 6; place++)
            {
                var setup = new WarriorSetup
                {
                    Side = place % 2,
                    MiliType = random.Next(13),
                    Force = Any(),
                    Intelligence = Any(),
                    Troops = Any(),
                    Morale = Any(),
                    X = Any(),
                    Y = Any(),
                    Range = Any(),
                    Speed = Any(),
                };
                var id = battle.AddWarrior(setup with
                {
                    Skill = Fight.PickId(Fight.Skills, random),
                    Quality = 6,
                    Specialization = random.Next(5),
                    Jiangli = (int)Any(),
                });
                battle.AddPassive(id, Fight.PickId(Fight.Passives, random), false);
                battle.AddPassiveValue(id, random.Next(80), (int)Any());
            }

            Fight.Pick([.. Fight.Equipment.Values], random)(battle, 0, Any(), Any());
            battle.Start(seed);
            battle.Finish();
            Assert.All([1, 2, 3, Fight.Blue + 1], id => Assert.InRange(battle.Hp(id), 0, 1e10f));
        }
    }

    [Fact]
    public void Rounds_leave_no_garbage()
    {
        var random = new Random(1);
        var lasting = new Abilities(500, 500, 100_000);
        Fighter[] Host() => [.. Enumerable.Range(0, 3).SelectMany(_ => Fight.Draw(random)).Where(fighter => fighter.Skill < 2570)
            .Select(fighter => fighter with { Values = lasting })];
        var battle = Fight.Begin(Host(), Host(), 1, battle => (battle.WeatherPool, battle.CostFactor) = (1, 0.1f));

        // Lists grow to their size first; after that only the log of casts does, now and then.
        Garbage(1900);
        var casts = battle.Casts(0).Count;
        Assert.InRange(Enumerable.Range(0, 1000).Count(_ => Garbage(1) > 0), 0, 5);
        Assert.InRange(battle.Casts(0).Count - casts, 50, 1000);

        long Garbage(int rounds)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var round = 0; round < rounds; round++)
            {
                battle.Step();
            }

            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    private static bool IsCast(int skill, int seed)
    {
        var casters = new Fighter[] { new(0, 100, skill), new(1, 100, skill), new(2, 100, skill) };
        var battle = Fight.Begin(casters, [new Fighter(0), new Fighter(1), new Fighter(2)], seed);
        battle.Finish();
        return battle.Casts(0).Count > 0;
    }

    private static void Show(
        CardBattle battle, Dictionary<int, Bar> shown, List<int> ids, BattleAction action, ActionTarget[] targets)
    {
        switch (action.Type)
        {
            case ActionType.Attack:
                Assert.NotEmpty(targets);
                Assert.False(shown[action.Actor].IsDead && DamageType.IsNormal(action.Value), "the dead don't strike");
                Array.ForEach(targets, target => shown[target.Id].Lose(target.Value));
                break;
            case ActionType.EquipmentEffect when action.Value == EquipmentEffect.Damage:
                Array.ForEach(targets, target => shown[target.Id].Lose(target.Value));
                break;
            case ActionType.Cure:
            case ActionType.EquipmentEffect when action.Value == EquipmentEffect.Cure:
                Array.ForEach(targets, target => shown[target.Id].Hp += target.Value);
                break;
            case ActionType.Shield:
                Array.ForEach(targets, target => shown[target.Id].ChangeShield(target.Value));
                break;
            case ActionType.Dead:
                Assert.False(shown[action.Actor].IsDead, "nobody dies twice");
                (shown[action.Actor].IsDead, shown[action.Actor].Hp) = (true, 0);
                break;
            case ActionType.SkillCast:
                Assert.NotEmpty(targets);
                break;
            case ActionType.Charge:
                Assert.True(_charges.Contains(targets[0].Id), $"skill {targets[0].Id} charges and has no row in CSVUnitSkillCharge");
                Assert.InRange(targets[0].Part, 0, targets[0].Param);
                break;
            case ActionType.Summon:
            case ActionType.EquipmentEffect when action.Value == EquipmentEffect.Create:
                ids.Add(targets[0].Id);
                shown[targets[0].Id] = new Bar(battle.Hp(targets[0].Id));
                break;
        }
    }

    private sealed class Bar(float hp)
    {
        private float _shield;
        private float _total;

        public double Hp { get; set; } = hp;
        public bool IsDead { get; set; }

        public void Lose(float loss)
        {
            var shielded = Math.Min(_shield, loss);
            _shield -= shielded;
            Hp -= loss - shielded;
        }

        public void ChangeShield(float change)
        {
            _total = Math.Max(0, _total + change);
            _shield = Math.Min(_shield + Math.Max(0, change), _total);
        }
    }
}
