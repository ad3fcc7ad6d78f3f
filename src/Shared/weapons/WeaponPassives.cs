using System.Text.RegularExpressions;
using velmorprotocol;

namespace Shared;

/// <summary>The passive skills of a weapon, which grow with their experience.</summary>
public static class WeaponPassives
{
    /// <summary>Experience of the types that have no stock of their own is counted under this one.</summary>
    public const int OtherStock = 1000;

    private const int LastLevel = 99;

    // It casts a skill of its own, so that no level of another can take its place.
    private const int CastingType = 41;

    /// <summary>The highest level in a row whose experience is reached; 0 below the first, and for an empty slot.</summary>
    public static int Level(CSVMagicWeapon.Item weapon, int type, int experience)
    {
        if (type == WeaponAbilities.NoPassive || CSVPassiveSkill.Instance().Find(type, 1) is not { } first)
        {
            return 0;
        }

        var (level, top) = (0, Math.Min(TopLevel(weapon, first), LastLevel));
        while (level < top && CSVMagicWeaponLevel.Instance().GetItem(level + 1) is { } next && experience >= Needed(next, first))
        {
            level++;
        }

        return level;
    }

    /// <summary>Of the three slots; none for a weapon that the table doesn't know.</summary>
    public static int[]? Levels(OneMagicWeapon weapon) => CSVMagicWeapon.Instance().GetItem(weapon.csvID) is { } row
        ? [.. Enumerable.Range(0, WeaponAbilities.Slots)
            .Select(slot => Level(row, weapon.ultraAttrs.At(slot), weapon.ultraExps.At(slot)))]
        : null;

    /// <summary>How far a slot is; none where its skill or the weapon is unknown.</summary>
    public static PassiveProgress? Progress(OneMagicWeapon weapon, int slot)
    {
        var levels = CSVMagicWeaponLevel.Instance();
        if (CSVMagicWeapon.Instance().GetItem(weapon.csvID) is not { } row)
        {
            return null;
        }

        var (type, experience) = (weapon.ultraAttrs.At(slot), weapon.ultraExps.At(slot));
        var level = Level(row, type, experience);
        if (CSVPassiveSkill.Instance().Find(type, level) is not { } skill)
        {
            return null;
        }

        var threshold = levels.GetItem(level) is { } reached ? Needed(reached, skill) : 0;
        var gained = experience - threshold;
        var span = levels.GetItem(level + 1) is { } next ? Needed(next, skill) - threshold : gained;
        return new(skill, level, TopLevel(row, skill), gained, span);
    }

    // Skills and plain attributes grow by different columns.
    public static int TopLevel(CSVMagicWeapon.Item weapon, CSVPassiveSkill.Item skill) =>
        skill.nPassive != 0 ? weapon.nPassiveMaxLev : weapon.nAttrMaxLev;

    public static int Needed(CSVMagicWeaponLevel.Item level, CSVPassiveSkill.Item skill) =>
        skill.nPassive != 0 ? level.nPassiveSkillExp : level.nAttrExp;

    public static int Power(OneMagicWeapon weapon) => Power(weapon, Levels(weapon));

    public static int Power(OneMagicWeapon weapon, int[]? levels) =>
        (levels ?? []).Select((level, slot) =>
            CSVPassiveSkill.Instance().Find(weapon.ultraAttrs.At(slot), level)?.nAddZhanli ?? 0)
            .Sum();

    public static int StockOf(int type) => CSVMagicWeaponPassiveSkillClient.Instance().GetItem(type) is null ? OtherStock : type;

    /// <summary>What every slot gives on top of its own when the weapon is decomposed.</summary>
    public static int ExperienceOfQuality(int quality) =>
        quality < 1 ? 0 : CSVMagicWeaponConf.Instance().GetItem(WeaponAbilities.SettingsRow)?.nQualityExp.At(quality) ?? 0;

    /// <summary>The experience that decomposing gives, by type; none for a weapon that the table doesn't know.</summary>
    public static Dictionary<int, int>? Returned(OneMagicWeapon weapon)
    {
        if (CSVMagicWeapon.Instance().GetItem(weapon.csvID) is not { } row)
        {
            return null;
        }

        var byType = new Dictionary<int, int>();
        foreach (var (slot, type) in (weapon.ultraAttrs ?? []).TakeWhile(static type => type != WeaponAbilities.NoPassive)
            .Index())
        {
            var isOther = StockOf(type) == OtherStock;
            if (CSVMagicWeaponLevel.Instance().GetItem(isOther ? row.nAttrMaxLev : row.nPassiveMaxLev) is not { } top)
            {
                break;
            }

            var own = Math.Min(weapon.ultraExps.At(slot), isOther ? top.nAttrExp : top.nPassiveSkillExp);
            byType[type] = byType.GetValueOrDefault(type) + own + ExperienceOfQuality(row.nQuality);
        }

        return byType;
    }

    /// <summary>Joins a weapon's passive skills to its bearer's: of a kind that both have, the higher level counts.</summary>
    public static void Join(List<int> skills, int cardId, OneMagicWeapon weapon, int[]? weaponLevels)
    {
        var table = CSVPassiveSkill.Instance();
        var levels = new OrderedDictionary<int, int>();
        foreach (var skill in skills.Select(table.GetItem).OfType<CSVPassiveSkill.Item>())
        {
            levels[skill.nType] = Math.Max(skill.nLevel, levels.GetValueOrDefault(skill.nType));
        }

        foreach (var (type, level) in (weapon.ultraAttrs ?? []).Zip(weaponLevels ?? [])
            .Where(static slot => slot.First != WeaponAbilities.NoPassive))
        {
            levels[type] = Math.Max(level, levels.GetValueOrDefault(type));
        }

        if (WeaponAbilities.Exclusive(weapon.formulaID, cardId) is { } pairing && levels.ContainsKey(pairing.PassiveType))
        {
            levels[pairing.PassiveType] += pairing.Levels;
        }

        foreach (var (type, level) in levels)
        {
            if (table.Find(type, level) is { nPassive: 1, nType: not CastingType } skill)
            {
                Put(skills, skill);
            }
        }
    }

    // In the place of the first of its kind, which none other follows.
    private static void Put(List<int> skills, CSVPassiveSkill.Item skill)
    {
        var table = CSVPassiveSkill.Instance();
        bool IsOfKind(int held) => table.GetItem(held)?.nType == skill.nType;
        var place = skills.FindIndex(IsOfKind);
        if (place < 0)
        {
            skills.Add(skill.id);
            return;
        }

        var same = skills.Find(held => IsOfKind(held) && table.GetItem(held)!.nLevel == skill.nLevel);
        skills[place] = same != 0 ? same : skill.id;
        skills.RemoveAll(held => IsOfKind(held) && held != skills[place]);
    }
}

public sealed partial class CSVPassiveSkill
{
    // Higher ids are copies for other uses.
    public const int LastOfTheLevels = 900000;

    private ILookup<int, Item>? _byType;

    public IEnumerable<Item> LevelsOf(int type) =>
        (_byType ??= m_kItems.Values.Where(static row => row.id <= LastOfTheLevels).ToLookup(static row => row.nType))[type];

    public Item? Find(int type, int level) => LevelsOf(type).FirstOrDefault(row => row.nLevel == level);

    [GeneratedRegex("( [IVX]+|[一二三四五六七八九十]+)$")]
    private static partial Regex Numeral();

    public sealed partial class Item
    {
        /// <summary>Without the numeral of its level, for where that stands beside the name.</summary>
        public string NameOfAllLevels => Numeral().Replace(strName, "");
    }
}
