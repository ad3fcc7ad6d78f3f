using Xunit;

namespace Battle.Tests;

public sealed class RecordTests
{
    private static readonly Fighter[] _mixed = Fight.Mixed();
    private static readonly Fighter[] _others =
        [new(1, 101, 1006), new(0, 99, 1007, 2), new(2, 100, 1005, 9), new(0, 100, 1003, 8), new(1, 100, 1002, 4)];

    // The numbers stand for whole battles: another machine, runtime or day must give the same.
    [Theory]
    [InlineData(1, 9587785359175206463UL)]
    [InlineData(77, 9005331612020672822UL)]
    [InlineData(-5, 1147221401673718973UL)]
    public void The_same_seed_gives_the_same_rounds_everywhere(int seed, ulong known) =>
        Assert.Equal(known, Play(Fight.Begin(_mixed, _others, seed, rules: FixedRules())));

    [Fact]
    public void A_record_seen_from_the_other_side_is_the_same_battle()
    {
        for (var seed = 1; seed <= 200; seed++)
        {
            // Every fourth time twins, which only their equipment tells apart.
            var random = new Random(seed);
            var one = Fight.Draw(random);
            var other = seed % 4 == 0 ? one : Fight.Draw(random);
            var battle = Fight.Begin(one, other, seed, battle => Fight.Equip(battle, seed));
            var turned = Fight.Begin(other, one, seed, battle => Fight.Equip(battle, seed, first: 1));
            while (!battle.IsFinished)
            {
                battle.Step();
                turned.Step();
                Assert.Equal(battle.Actions.Count, turned.Actions.Count);
                for (var place = 1; place <= 5; place++)
                {
                    Assert.Equal(battle.Hp(place), turned.Hp(Fight.Blue + place));
                    Assert.Equal(battle.Hp(Fight.Blue + place), turned.Hp(place));
                    Assert.Equal(battle.X(place), -turned.X(Fight.Blue + place));
                }
            }

            Assert.True(turned.IsFinished);
            Assert.NotEqual(battle.RedWon, turned.RedWon);
        }
    }

    [Fact]
    public void The_log_of_a_played_battle_repeats_it()
    {
        for (var seed = 1; seed <= 100; seed++)
        {
            var random = new Random(seed);
            var (red, blue) = (Fight.Draw(random), Fight.Draw(random));
            var played = Fight.Begin(red, blue, seed, battle => Fight.Equip(battle, seed));
            while (!played.IsFinished)
            {
                played.IsManual = played.Round is < 150 or > 220;
                played.Step(random.Next(4) == 0 ? random.Next(1, 6) : -1);
            }

            Assert.NotEmpty(played.Casts(0));
            var replay = Fight.Begin(red, blue, seed, battle =>
            {
                Fight.Equip(battle, seed);
                battle.IsReplay = true;
                for (var side = 0; side < 3; side++)
                {
                    foreach (var cast in played.Casts(side))
                    {
                        battle.QueueCast(side, cast.Round, cast.Caster);
                    }
                }
            });
            replay.Finish();
            Assert.Equal((played.Round, played.RedWon, played.Hp(1), played.Hp(Fight.Blue + 3)),
                (replay.Round, replay.RedWon, replay.Hp(1), replay.Hp(Fight.Blue + 3)));
            Assert.Equal(played.Casts(1), replay.Casts(1));
        }
    }

    // Designers may change the tables, so these battles bring their own.
    private static RuleSet FixedRules()
    {
        var rules = new RuleSet();
        rules.AddTargetSort(1, 0, 1);
        rules.AddTargetFilter(1, 0, new TargetFilter(2, false, false, 0));
        rules.AddTargetFilter(2, 0, new TargetFilter(1, true, false, 0));
        foreach (var kind in new[]
        {
            PassiveKind.Thrust, PassiveKind.CounterCharge, PassiveKind.PiercingShot, PassiveKind.Charge,
        })
        {
            rules.AddPassive(new PassiveRow { Id = 20000 + kind, Kind = kind, Chance = 6000 });
            rules.AddSpecialAttack(kind / 4, 15000);
        }

        rules.AddSkillPart(1001, 0, 3000, 0, new SkillPart
        {
            Type = SkillPart.Damage,
            Target = 1,
            CasterValue = 2,
            DamageRate = 80000,
            DamageType = DamageType.ForceSkill,
        });
        rules.AddSkillPart(1002, 0, 4000, 0, new SkillPart
        {
            Type = SkillPart.Damage | SkillPart.Weaken,
            Target = 1,
            Range = 2,
            Rounds = 40,
            CasterValue = 1,
            DamageRate = 65000,
            ForceEffect = 9000,
            Factors = true,
            DamageType = DamageType.Fire,
        });
        rules.AddSkillPart(1003, 0, 4000, 0, new SkillPart { Type = SkillPart.Cure, Target = 2, Range = 9, CureValue = 40000 });
        rules.AddSkillPart(1004, 0, 5000, 0, new SkillPart
        {
            Type = SkillPart.Strengthen,
            Target = 2,
            Range = 9,
            Rounds = 60,
            ForceEffect = 12000,
            Factors = true,
        });
        return rules;
    }

    private static ulong Play(CardBattle battle)
    {
        var print = 14695981039346656037UL;
        void Add(float number) => print = (print ^ BitConverter.SingleToUInt32Bits(number)) * 1099511628211UL;
        while (!battle.IsFinished)
        {
            battle.Step();
            foreach (var (action, targets) in Fight.Read(battle))
            {
                Add(action.Actor);
                Add(action.Type);
                Add(action.Value);
                Add(action.X);
                Add(action.Y);
                foreach (var target in targets)
                {
                    Add(target.Id);
                    Add(target.Value);
                }
            }
        }

        return print;
    }
}
