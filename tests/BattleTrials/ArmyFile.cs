using System.Globalization;
using Battle;
using Server;
using Shared;

namespace BattleTrials;

/// <summary>
/// Armies as a designer writes them. "army NAME" begins one, and each line below holds a warrior: arm (spear,
/// archer, cavalry), force, intelligence, troops, skill, tactic and passives. A "with" line makes another army,
/// the first with one thing more: "with passive ID WHO", "with rage ID WHO" (WHO is a place from 1, or
/// arms, or nothing for all) or "with equipment ID LEVEL X Y".
/// </summary>
internal static class ArmyFile
{
    private const int RagingQuality = 6;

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
            else if (words is ["with", var what, var id, .. var rest])
            {
                armies.Add(With(armies[0], what, Number(id), rest));
            }
            else if (words.Length > 0)
            {
                armies[^1].Warriors.Add(ReadWarrior(words, armies[^1].Warriors.Count));
            }
        }

        return armies;
    }

    private static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);

    private static TrialArmy With(TrialArmy army, string what, int id, string[] rest)
    {
        if (what == "equipment")
        {
            var (level, x, y) = (Number(rest[0]), Number(rest[1]), Number(rest[2]));
            var place = BattleEquipment.Prepare(id, [level, level, level]);
            return army with
            {
                Name = $"{CSVEquipment.Instance().GetItem(id)!.strName} at level {level}",
                Equip = (battle, side, facing) => place(battle, side, x * facing, y * facing),
            };
        }

        var holders = army.Warriors.Where((warrior, place) =>
            rest.Length == 0 || rest.Contains(_arms[warrior.Setup.MiliType]) || rest.Contains($"{place + 1}")).ToList();
        var name = what == "rage" ? CSVRageSet.Instance().GetItem(id)?.strName : CSVPassiveSkill.Instance().GetItem(id)?.strName;
        return new TrialArmy(name ?? throw new InvalidDataException($"no {what} {id}"),
            army.Warriors.ConvertAll(warrior => holders.Contains(warrior) ? Give(warrior) : warrior))
        { Holders = holders.Count };

        TrialWarrior Give(TrialWarrior warrior) => what == "rage"
            ? warrior with { Setup = warrior.Setup with { Quality = RagingQuality, Specialization = id } }
            : warrior with { Passives = [.. warrior.Passives, id] };
    }

    private static TrialWarrior ReadWarrior(string[] words, int place)
    {
        var arm = Array.IndexOf(_arms, words[0]);
        int Word(int at, int missing) => at < words.Length ? Number(words[at]) : missing;
        var setup = new WarriorSetup
        {
            MiliType = arm,
            Force = Word(1, 100),
            Intelligence = Word(2, 100),
            Troops = Word(3, 100),
            Skill = Word(4, 0),
            Tactic = Word(5, GameArmies.UsualTactic(arm)),
            X = _rows[place % _rows.Length] - (place / _rows.Length * 12),
            Y = _columns[place % _columns.Length],
            CsvId = 101 + place,
            Level = 1,
        };
        return GameArmies.Drilled(setup, words.Skip(6).Select(Number));
    }
}
