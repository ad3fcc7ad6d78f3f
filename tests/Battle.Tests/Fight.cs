using Battle;
using BattleTrials;
using Server;
using Shared;
using Xunit;

namespace Battle.Tests;

/// <summary>Armies and battles for the tests, by the rules of the game's own tables.</summary>
internal sealed record Fighter(int Arm, int Strength = 100, int Skill = 0, int Tactic = 0, int[]? Passives = null, int Rage = 0)
{
    /// <summary>Where the three values differ.</summary>
    public Abilities? Values { get; init; }

    public int TacticOrUsual => Tactic > 0 ? Tactic : 1 + (2 * Arm);
}

internal static class Fight
{
    public const int Blue = 10000;

    private static readonly float[] _rows = [-46, -46, -46, -61, -61];
    private static readonly float[] _columns = [-16, 0, 16, -8, 8];

    // Each thread has tables of its own, so the rows are read once here.
    static Fight()
    {
        TableSide.Server = ServerTables.ReadSource;
        Rules = BattleRules.Load();
        Tactics = CSVZhanfa.Instance().m_kItems;
        Skills = [.. CSVSkill.Instance().m_kItems.Keys];
        Passives = [.. CSVPassiveSkill.Instance().m_kItems.Keys.Where(id => id is > 20000 and < 30000)];
        Equipment = CSVEquipment.Instance().m_kItems.Values.Where(row => row.nStar == 1)
            .ToDictionary(row => row.id, row => BattleEquipment.Prepare(row.id, [0, 0, 0]));
    }

    public static RuleSet Rules { get; }
    public static IReadOnlyDictionary<int, CSVZhanfa.Item> Tactics { get; }
    public static int[] Skills { get; }
    public static int[] Passives { get; }

    /// <summary>Every kind of war equipment as it is first built.</summary>
    public static Dictionary<int, Action<CardBattle, int, float, float>> Equipment { get; }

    /// <summary>Five of any arm, tactic, skill, talents and rage.</summary>
    public static Fighter[] Draw(Random random, int strength = 500) =>
        [.. Enumerable.Range(0, 5).Select(_ => new Fighter(random.Next(3), strength, PickId(Skills, random), random.Next(1, 10),
            [PickId(Passives, random), PickId(Passives, random)], random.Next(-4, 5)))];

    /// <summary>Reads the game's tables on the caller's thread.</summary>
    public static T WithTables<T>(Func<T> read)
    {
        TableSide.Server = ServerTables.ReadSource;
        return read();
    }

    /// <summary>Chance moves the result of few battles. If they show a fault, many battles decide.</summary>
    public static void Judge(int few, int many, Action<int> judge)
    {
        if (Record.Exception(() => judge(few)) is not null)
        {
            judge(many);
        }
    }

    public static T Pick<T>(T[] items, Random random) => items[random.Next(items.Length)];

    /// <summary>A new skill or talent joins some battles and leaves all others as they are.</summary>
    public static int PickId(int[] ids, Random random) => ids.MinBy(GameArmies.Order(random));

    /// <summary>
    /// Gives each side two pieces of equipment; the same seed with the other side first gives the battle turned round.
    /// </summary>
    public static void Equip(CardBattle battle, int seed, int first = 0)
    {
        var random = new Random(seed);
        foreach (var side in new[] { first, first, 1 - first, 1 - first })
        {
            var facing = side == 0 ? 1 : -1;
            Pick([.. Equipment.Values], random)(battle, side, facing * random.Next(-35, -8), facing * random.Next(-16, 17));
        }
    }

    /// <summary>Two spears, a horse and two bows with the usual skills.</summary>
    public static Fighter[] Mixed(int strength = 100) =>
        [new(0, strength, 1001), new(2, strength, 1002), new(0, strength, 1004), new(1, strength, 1003), new(1, strength, 1001)];

    public static CardBattle Begin(
        Fighter[] red, Fighter[] blue, int seed, Action<CardBattle>? setUp = null, RuleSet? rules = null)
    {
        var battle = new CardBattle(rules ?? Rules);
        Join(battle, red, 0);
        Join(battle, blue, 1);
        setUp?.Invoke(battle);
        battle.Start(seed);
        return battle;
    }

    /// <summary>How often the first wins, fighting from both sides in turn.</summary>
    public static double WinRate(Fighter[] first, Fighter[] second, int battles, Action<CardBattle, int>? equipFirst = null)
    {
        var wins = 0;
        for (var seed = 1; seed <= battles; seed++)
        {
            var turned = seed % 2 == 0;
            var battle = turned
                ? Begin(second, first, seed, battle => equipFirst?.Invoke(battle, 1))
                : Begin(first, second, seed, battle => equipFirst?.Invoke(battle, 0));
            battle.Finish();
            wins += battle.RedWon != turned ? 1 : 0;
        }

        return wins / (double)battles;
    }

    public static IEnumerable<(BattleAction Action, ActionTarget[] Targets)> Read(CardBattle battle)
    {
        for (var at = 0; at < battle.Actions.Count; at++)
        {
            yield return (battle.Actions[at],
                [.. Enumerable.Range(0, battle.Actions.TargetCount(at)).Select(target => battle.Actions.Target(at, target))]);
        }
    }

    public static void Join(CardBattle battle, Fighter[] fighters, int side)
    {
        var facing = side == 0 ? 1 : -1;
        for (var place = 0; place < fighters.Length; place++)
        {
            var fighter = fighters[place];
            var tactic = Tactics[fighter.TacticOrUsual];
            var values = fighter.Values ?? Abilities.Each(fighter.Strength);
            var id = battle.AddWarrior(new WarriorSetup
            {
                Side = side,
                MiliType = fighter.Arm,
                Force = values.Force,
                Intelligence = values.Intelligence,
                Troops = values.Troops,
                Quality = fighter.Rage > 0 ? 6 : 0,
                Specialization = fighter.Rage,
                Skill = fighter.Skill,
                Tactic = fighter.TacticOrUsual,
                Speed = tactic.fMoveSpeed,
                Range = tactic.fAttackRange,
                X = facing * (_rows[place % 5] - (place / 5 * 12)),
                Y = facing * _columns[place % 5],
                CsvId = 101 + place,
                Level = 1,
            });
            foreach (var passive in tactic.strPassives.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)
                .Concat(fighter.Passives ?? []))
            {
                battle.AddPassive(id, passive, false);
            }
        }
    }
}
