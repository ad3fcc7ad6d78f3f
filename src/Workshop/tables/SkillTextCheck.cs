using System.Globalization;
using System.Text.RegularExpressions;
using Battle;
using Shared;

namespace Workshop;

/// <summary>
/// Checks the texts of skills and talents against the numbers that battles are fought by, and finds what a weapon made for its
/// bearer can't raise: a talent that he doesn't have, or a level without a row. Nobody has or is offered a talent that only
/// works for another arm.
/// </summary>
public sealed partial class SkillTextCheck : IContentCheck
{
    private const int Thousand = 1000;

    private readonly Func<string, TableSource> _table;
    private readonly TableSource _skills;
    private readonly TableSource _talents;
    private readonly RuleSet _rules = new();

    public SkillTextCheck() : this(TableSource.Folder)
    {
    }

    public SkillTextCheck(string folder)
    {
        _table = name => new TableSource($"{folder}/{name}.csv");
        (_skills, _talents) = (_table(nameof(CSVSkill)), _table(nameof(CSVPassiveSkill)));
    }

    public IEnumerable<string> Problems()
    {
        RowsOf<CSVSkill.Item>(_skills).ForEach(row => _rules.Add(row.Item));
        RowsOf<CSVPassiveSkill.Item>(_talents).ForEach(row => _rules.Add(row.Item));
        RowsOf<CSVSkillCondition.Item>(_table(nameof(CSVSkillCondition))).ForEach(row => _rules.Add(row.Item));
        RowsOf<CSVSkillConditionEffect.Item>(_table(nameof(CSVSkillConditionEffect))).ForEach(row => _rules.Add(row.Item));
        return
        [
            .. RowsOf<CSVSkill.Item>(_skills).SelectMany(SkillFaults),
            .. RowsOf<CSVPassiveSkill.Item>(_talents).Where(static row => IsTalent(row.Item) || row.Item.strDesc.Contains('['))
                .SelectMany(TalentFaults),
            .. MissingLevels(),
            .. MissingTalents(),
            .. IdleTalents(),
        ];
    }

    private static List<(T Item, TableRow Row)> RowsOf<T>(TableSource table) where T : class =>
        [.. table.Rows.Where(static row => row.Item is T).Select(static row => ((T)(object)row.Item!, row))];

    // The texts of a column in all languages.
    private static IEnumerable<string> Texts(TableSource table, TableRow row, string column) =>
        table.Columns.Index().Where(place => place.Item.Name == column).Select(place => row.Cells[place.Index]);

    // What a tactic gives names its value and chance in brackets.
    private static bool IsTalent(CSVPassiveSkill.Item row) => row.nAddZhanli > 0;

    private IEnumerable<string> SkillFaults((CSVSkill.Item Item, TableRow Row) skill)
    {
        var (item, row) = skill;
        var place = $"{_skills.File}:{row.Line}: the text of {item.strName}";
        var numbers = SkillNumbers.Of(_rules, item.id, Thousand * Fixed.Unit, Thousand * Fixed.Unit, Thousand * Fixed.Unit);
        foreach (var text in Texts(_skills, row, nameof(item.strDesc)))
        {
            var named = Named().Matches(text).Select(static match => match.Groups[1].Value).ToHashSet();
            foreach (var name in named.Where(name => !numbers.ContainsKey(name)))
            {
                yield return $"{place} names [{name}], which the skill lacks";
            }

            // "for 20 seconds" may stand for both parts.
            foreach (var (name, number) in numbers.Where(number => !named.Contains(number.Key) && !named.Any(other =>
                other.TrimEnd('1') == number.Key.TrimEnd('1') && numbers.GetValueOrDefault(other) == number.Value)))
            {
                yield return $"{place} leaves out [{name}] ({number})";
            }
        }

        foreach (var text in Texts(_skills, row, nameof(item.strDesc)).Concat(Texts(_skills, row, nameof(item.strBrife))))
        {
            if (Named().Replace(text, "").Any(char.IsAsciiDigit))
            {
                yield return $"{place} has a number of its own instead of one in brackets: {text}";
            }
        }
    }

    private IEnumerable<string> TalentFaults((CSVPassiveSkill.Item Item, TableRow Row) talent)
    {
        var (item, row) = talent;
        var (due, known) = NumbersOf(item);
        foreach (var text in Texts(_talents, row, nameof(item.strDesc)))
        {
            var told = Number().Matches(text).Select(static match => decimal.Parse(match.Value, CultureInfo.InvariantCulture))
                .ToList();
            foreach (var number in told.Where(number => !known.Contains(number) && !due.Exists(forms => forms.Contains(number))))
            {
                yield return $"{_talents.File}:{row.Line}: {item.strName} says {number}, which its row doesn't: {text}";
            }

            foreach (var forms in due.Where(forms => !forms.Intersect(told).Any()))
            {
                yield return $"{_talents.File}:{row.Line}: {item.strName} leaves out {forms[0]}: {text}";
            }
        }
    }

    /// <summary>What a talent's text has to tell, each in one of several forms, and what else it may.</summary>
    private (List<decimal[]> Due, List<decimal> Known) NumbersOf(CSVPassiveSkill.Item row)
    {
        var parameters = row.strParams.Split('|', StringSplitOptions.RemoveEmptyEntries)
            .Select(static number => int.Parse(number, CultureInfo.InvariantCulture) / (decimal)Thousand).ToList();
        var (value, chance, rounds) = (parameters.ElementAtOrDefault(0), parameters.ElementAtOrDefault(1),
            parameters.ElementAtOrDefault(3));
        var cast = _skills.Rows.Select(static skill => skill.Item).OfType<CSVSkill.Item>()
            .FirstOrDefault(skill => skill.id == value);
        float[] shares =
        [
            row.fPKChanceUp, row.fResistDebuff, row.fDamageToSexUp, row.fMagicDamageUp, row.fMagicResist, row.fPhysicalUp,
            row.fPhysicalResist, row.fPhysicalDefence, row.fQiangResist, row.fQiResist, row.fGongResist, row.fTroopBuffs,
        ];
        List<decimal[]> due =
        [
            cast is null ? [value * 100, value] : [(decimal)(cast.fMainBaseDamageValue2 + cast.fMainBaseCureValue)],
            [chance < 1 ? chance * 100 : 0], [row.nPKKilled], .. shares.Select(static share => new[] { Percent(share) }),
        ];
        due.RemoveRange(0, IsTalent(row) ? 0 : 2);
        due.RemoveAll(static forms => forms[0] == 0);
        return (due, [rounds, rounds / CardBattle.UsualRoundsPerSecond]);
    }

    // A weakness is told as "more", not with a minus.
    private static decimal Percent(float share) => Math.Abs(Math.Round((decimal)share * 100, 2));

    private IEnumerable<string> MissingLevels()
    {
        var levels = RowsOf<CSVPassiveSkill.Item>(_talents).Where(static row => row.Item is { nPassive: 1, id: <= CSVPassiveSkill.LastOfTheLevels })
            .Select(static row => (row.Item.nType, row.Item.nLevel)).ToHashSet();
        var tops = RowsOf<CSVMagicWeapon.Item>(_table(nameof(CSVMagicWeapon))).GroupBy(static row => row.Item.nQuality)
            .ToDictionary(static quality => quality.Key, static quality => quality.Max(static row => row.Item.nPassiveMaxLev));
        var formulas = _table(nameof(CSVMagicWeaponFormula));
        return from formula in RowsOf<CSVMagicWeaponFormula.Item>(formulas)
               from place in Enumerable.Range(0, formula.Item.arrTargets.Length)
               let type = formula.Item.arrPassiveIDs[place]
               where formula.Item.arrTargets[place] != 0 && type >= 0
               let top = tops.GetValueOrDefault(formula.Item.nQuality) + formula.Item.arrPassiveLevs[place]
               let missing = Enumerable.Range(1, top).FirstOrDefault(level => !levels.Contains((type, level)))
               where missing != 0
               select $"{formulas.File}:{formula.Row.Line}: for general {formula.Item.arrTargets[place]} its talent of kind "
                   + $"{type} can reach level {top}, but {_talents.File} has no level {missing}";
    }

    private IEnumerable<string> MissingTalents()
    {
        var kinds = RowsOf<CSVPassiveSkill.Item>(_talents).ToDictionary(static row => row.Item.id, static row => row.Item.nType);
        var cards = RowsOf<CSVCard.Item>(_table(nameof(CSVCard))).ToDictionary(static row => row.Item.id, static row => row.Item);
        var formulas = _table(nameof(CSVMagicWeaponFormula));
        return from formula in RowsOf<CSVMagicWeaponFormula.Item>(formulas)
               from place in Enumerable.Range(0, formula.Item.arrTargets.Length)
               let type = formula.Item.arrPassiveIDs[place]
               where type >= 0 && cards.TryGetValue(formula.Item.arrTargets[place], out var card)
                   && !((int[])[card.nPassiveSkill1, card.nPassiveSkill2, card.nPassiveSkill3])
                       .Any(talent => kinds.TryGetValue(talent, out var kind) && kind == type)
               select $"{formulas.File}:{formula.Row.Line}: general {formula.Item.arrTargets[place]} has no talent of kind {type}, "
                   + "which the weapon made for him should raise";
    }

    private IEnumerable<string> IdleTalents()
    {
        var talents = RowsOf<CSVPassiveSkill.Item>(_talents).ToDictionary(static row => row.Item.id, static row => row.Item);
        var points = RowsOf<CSVCardJuexingTalent.Item>(_table(nameof(CSVCardJuexingTalent))).ToLookup(static row => row.Item.nStyle);
        var cards = _table(nameof(CSVCard));
        return from card in RowsOf<CSVCard.Item>(cards)
               let offered = from point in points[card.Item.nStyle]
                             from choice in Enumerable.Range(1, Awakening.Choices)
                             select Awakening.Talent(point.Item, choice)
               from id in offered.Concat([card.Item.nPassiveSkill1, card.Item.nPassiveSkill2, card.Item.nPassiveSkill3]).Distinct()
               where talents.TryGetValue(id, out var talent) && IsIdle(talent.nType, card.Item.nMiliType)
               select $"{cards.File}:{card.Row.Line}: {talents[id].strName} does nothing for {card.Item.strName}'s arm";
    }

    private static bool IsIdle(int kind, int arm) => kind switch
    {
        PassiveKind.MagicBlow or PassiveKind.SplashBlow => arm == (int)EMiliType.MT_GongBing,
        PassiveKind.MagicShot or PassiveKind.SplashShot => arm != (int)EMiliType.MT_GongBing,
        _ => false,
    };

    [GeneratedRegex(@"\[([a-z]\w+)\]")]
    private static partial Regex Named();

    [GeneratedRegex(@"\d+(?:\.\d+)?")]
    private static partial Regex Number();
}
