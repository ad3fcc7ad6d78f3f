using System.Globalization;
using Battle;
using Shared;

namespace BattleTrials;

/// <summary>
/// Two armies as a designer writes them. A line starts with an army's name, or holds a warrior:
/// arm (spear, archer, cavalry), force, intelligence, troops, skill, tactic and passives.
/// </summary>
internal static class ArmyFile
{
    private static readonly string[] _arms = ["spear", "archer", "cavalry"];
    private static readonly float[] _rows = [-46, -46, -46, -61, -61];
    private static readonly float[] _columns = [-16, 0, 16, -8, 8];

    public static List<TrialArmy> Read(IEnumerable<string> lines)
    {
        var armies = new List<TrialArmy>();
        foreach (var line in lines)
        {
            var words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words is ["army", .. var name])
            {
                armies.Add(new TrialArmy(string.Join(' ', name), []));
            }
            else if (words.Length > 0)
            {
                armies[^1].Warriors.Add(ReadWarrior(words, armies[^1].Warriors.Count));
            }
        }

        return armies;
    }

    private static TrialWarrior ReadWarrior(string[] words, int place)
    {
        var arm = Array.IndexOf(_arms, words[0]);
        int Number(int at, int missing) => at < words.Length ? int.Parse(words[at], CultureInfo.InvariantCulture) : missing;
        var tactic = Number(5, 1 + (2 * arm));
        var row = CSVZhanfa.Instance().GetItem(tactic) ?? throw new InvalidDataException($"no tactic {tactic}");
        var setup = new WarriorSetup
        {
            MiliType = arm,
            Force = Number(1, 100),
            Intelligence = Number(2, 100),
            Troops = Number(3, 100),
            Skill = Number(4, 0),
            Tactic = tactic,
            Speed = row.fMoveSpeed,
            Range = row.fAttackRange,
            X = _rows[place % _rows.Length] - (place / _rows.Length * 12),
            Y = _columns[place % _columns.Length],
            CsvId = 101 + place,
            Level = 1,
        };
        var passives = row.strPassives.Split('|', StringSplitOptions.RemoveEmptyEntries).Concat(words.Skip(6)).Select(word => int.Parse(word, CultureInfo.InvariantCulture)).ToArray();
        return new TrialWarrior(setup, passives);
    }
}

internal sealed record TrialArmy(string Name, List<TrialWarrior> Warriors)
{
    public void Join(CardBattle battle, int side)
    {
        var facing = side == 0 ? 1 : -1;
        foreach (var (setup, passives) in Warriors)
        {
            var id = battle.AddWarrior(setup with { Side = side, X = setup.X * facing, Y = setup.Y * facing });
            foreach (var passive in passives)
            {
                battle.AddPassive(id, passive, false);
            }
        }
    }
}

internal sealed record TrialWarrior(WarriorSetup Setup, int[] Passives);
