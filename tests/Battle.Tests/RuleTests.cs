using Xunit;

namespace Battle.Tests;

public sealed class RuleTests
{
    // What the battlefield shows is the sum of the actions, so it must come to what the battle holds.
    [Fact]
    public void Troops_are_conserved_whatever_fights()
    {
        for (var seed = 1; seed <= 400; seed++)
        {
            var random = new Random(seed);
            var battle = Fight.Begin(Draw(random), Draw(random), seed, battle => battle.WeatherPool = 1);
            var shown = new Dictionary<int, Bar>();
            var ids = Enumerable.Range(1, 5).SelectMany(place => new[] { place, Fight.Blue + place }).ToList();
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
                    Assert.True(Math.Abs(shown[id].Hp - battle.Hp(id)) < 0.1, $"seed {seed}, round {battle.Round}, warrior {id}: {shown[id].Hp} shown, {battle.Hp(id)} held");
                }

                Assert.InRange(battle.Morale(0), 0, 12);
                Assert.InRange(battle.Morale(1), 0, 12);
            }

            Assert.Equal(ids.Sum(id => battle.Statistics(id).Dealt), ids.Sum(id => battle.Statistics(id).Taken), 1.0);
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

    [Fact]
    public void A_player_casts_what_the_morale_pays_once()
    {
        var battle = Fight.Begin(Fight.Mixed(), Fight.Mixed(), 1, battle => battle.IsManual = true);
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
        Assert.Equal(50, battle.Round);
        battle = Fight.Begin([], [], 1);
        battle.Finish();
        Assert.Equal(1, battle.Round);
    }

    [Fact]
    public void Absurd_input_is_refused_or_clamped()
    {
        var log = new List<string>();
        var battle = new CardBattle(Fight.Rules, log.Add);
        Assert.Equal(-1, battle.AddWarrior(new WarriorSetup { MiliType = 99 }));
        Assert.Equal(-1, battle.AddWarrior(new WarriorSetup { Side = 3 }));
        var strange = new WarriorSetup { Force = float.NaN, Intelligence = float.PositiveInfinity, Troops = float.MaxValue, X = float.NegativeInfinity, Y = float.NaN, Skill = -7, Tactic = 12345, Range = float.NaN, Speed = 1e30f };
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
        Assert.True(log.Count >= 4);
    }

    [Fact]
    public void Rounds_leave_no_garbage()
    {
        var host = Enumerable.Range(0, 15).Select(place => new Fighter(place % 3, 100000)).ToArray();
        var battle = Fight.Begin(host, host, 1);
        for (var round = 0; round < 100; round++)
        {
            battle.Step();
        }

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var round = 0; round < 100; round++)
        {
            battle.Step();
        }

        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }

    private static bool IsCast(int skill, int seed)
    {
        var casters = new Fighter[] { new(0, 100, skill), new(1, 100, skill), new(2, 100, skill) };
        var battle = Fight.Begin(casters, [new Fighter(0), new Fighter(1), new Fighter(2)], seed);
        battle.Finish();
        return battle.Casts(0).Count > 0;
    }

    private static Fighter[] Draw(Random random) =>
        [.. Enumerable.Range(0, 5).Select(_ => new Fighter(random.Next(3), 100, Pick(Fight.Skills, random), random.Next(1, 10), [Pick(Fight.Passives, random), Pick(Fight.Passives, random)]))];

    private static int Pick(int[] ids, Random random) => ids[random.Next(ids.Length)];

    private static void Show(CardBattle battle, Dictionary<int, Bar> shown, List<int> ids, BattleAction action, ActionTarget[] targets)
    {
        switch (action.Type)
        {
            case ActionType.Attack:
                Assert.False(shown[action.Actor].IsDead && DamageType.IsNormal(action.Value), "the dead don't strike");
                Array.ForEach(targets, target => shown[target.Id].Lose(target.Value));
                break;
            case ActionType.EquipmentEffect when action.Value == EquipmentEffect.Damage:
                Array.ForEach(targets, target => shown[target.Id].Lose(target.Value));
                break;
            case ActionType.Cure:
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
            case ActionType.Summon:
                ids.Add(targets[0].Id);
                // It may have been struck already; the fresh bar starts where the field reads it.
                shown[targets[0].Id] = new Bar(battle.Hp(targets[0].Id) + battle.Statistics(targets[0].Id).Taken);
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
