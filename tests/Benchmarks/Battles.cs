using Battle;
using Server;
using Shared;

namespace Benchmarks;

/// <summary>What a usual battle costs, what the largest does, and what the rounds leave behind.</summary>
internal static class Battles
{
    private static readonly int[] _skills = [1001, 1002, 1003, 1004, 1005];

    public static void Run()
    {
        TableSide.Server = ServerTables.ReadSource;
        var rules = BattleRules.Load();
        TableSide.Server = null;
        Measure.Time("usual battle, 5 against 5", 1, () => Fight(rules, 5, 100, 1), 2000);
        Measure.Time("3,000 rounds of 15 against 15", 10, () => Fight(rules, 15, 0, 1), 400);
        var battle = Begin(rules, 15, 0, 1);
        Measure.Garbage("a round of 15 against 15", 0, () => battle.Step());
    }

    private static void Fight(RuleSet rules, int size, int force, int seed) => Begin(rules, size, force, seed).Finish();

    // Without force nobody falls, so that such a battle goes on to its last round.
    private static CardBattle Begin(RuleSet rules, int size, int force, int seed)
    {
        var battle = new CardBattle(rules);
        for (var place = 0; place < 2 * size; place++)
        {
            var (side, at) = (place / size, place % size);
            var arm = at % 3;
            var id = battle.AddWarrior(new WarriorSetup
            {
                Side = side,
                MiliType = arm,
                Force = force,
                Intelligence = force,
                Troops = force == 0 ? 100_000 : force,
                Skill = _skills[at % _skills.Length],
                Tactic = 1 + (2 * arm),
                Speed = 4 + arm,
                X = (side == 0 ? -1 : 1) * (46 + (at / 5 * 10)),
                Y = (at % 5 * 12) - 24,
            });
            battle.AddPassive(id, 20021 + (arm == 0 ? 0 : arm == 1 ? 6 : 10), false);
            battle.AddPassive(id, 22017, false);
        }

        battle.Start(seed);
        return battle;
    }
}
