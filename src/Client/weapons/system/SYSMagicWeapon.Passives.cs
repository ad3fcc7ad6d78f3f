using Shared;

namespace Client;

/// <summary>The levels of a weapon's passive skills, and the experience that goes in and comes out.</summary>
public partial class SYSMagicWeapon
{
    private const string Highlight = "[FFCC33]";

    private static readonly string[] _abilityNames = ["Force", "Intelligence", "Strength"];

    public CSVPassiveSkill.Item? GetSkill(int iAttrType, int iAttrLev) => CSVPassiveSkill.Instance().Find(iAttrType, iAttrLev);

    public int GetPassiveTotalZhanli(int nType, int nLevel) =>
        CSVPassiveSkill.Instance().LevelsOf(nType).Where(row => row.nLevel <= nLevel).Sum(static row => row.nAddZhanli);

    /// <param name="lev">Empty where it fails, here and in the other forms.</param>
    public bool CalcWeaponAttrLev(int iCsvID, int[]? arrAttrTypes, int[]? attrExps, out int[] lev)
    {
        lev = arrAttrTypes is null || attrExps is null ? []
            : WeaponPassives.Levels(new() { csvID = iCsvID, ultraAttrs = [.. arrAttrTypes], ultraExps = [.. attrExps] }) ?? [];
        return lev.Length > 0;
    }

    public bool CalcWeaponAttrLev(MagicWeapon? weapon, out int[] lev)
    {
        if (weapon is not null && weapon.GetKungfu())
        {
            return GetKungfuWeaponAttrLev(weapon.CsvID, out lev);
        }

        lev = (weapon is null ? null : WeaponPassives.Levels(weapon.Record)) ?? [];
        return lev.Length > 0;
    }

    public bool GetKungfuWeaponAttrLev(int iCsvID, out int[] lev)
    {
        lev = CSVKungfuWeaponCard.Instance().GetItem(iCsvID) is { } row
            ? [CSVPassiveSkill.Instance().GetItem(row.iPassive)?.nLevel ?? 0, 0, 0]
            : [];
        return lev.Length > 0;
    }

    /// <summary>The level of one type, which here is at least 1.</summary>
    /// <param name="attrCsv">The skill at its first level.</param>
    public bool GetAttrInfo(CSVMagicWeapon.Item? weaponCsv, int attrType, int curExp, out int attrLev, out int attrMaxLev,
        out CSVPassiveSkill.Item? attrCsv)
    {
        (attrLev, attrMaxLev, attrCsv) = (1, 0, GetSkill(attrType, 1));
        if (weaponCsv is null || attrCsv is null)
        {
            return false;
        }

        (attrLev, attrMaxLev) =
            (Math.Max(1, WeaponPassives.Level(weaponCsv, attrType, curExp)), WeaponPassives.TopLevel(weaponCsv, attrCsv));
        return true;
    }

    public bool CanLevelUp(CSVMagicWeapon.Item? weaponCsv, int attrType, int curExp) =>
        GetAttrInfo(weaponCsv, attrType, curExp, out var level, out var top, out _) && level < top;

    /// <summary>What more experience would bring; false where it ends at the last level that the skill has.</summary>
    /// <param name="leftExp">Beyond the level reached.</param>
    /// <param name="nextLevExp">All that the level after it needs.</param>
    public bool CalcWeaponAttrLev(MagicWeapon? weapon, int attrType, int attrExp, int addExp, out int addLev,
        out int leftExp, out int nextLevExp)
    {
        (addLev, leftExp, nextLevExp) = (0, 0, 0);
        if (RowOf(weapon) is not { } row)
        {
            return true;
        }

        var after = WeaponPassives.Level(row, attrType, attrExp + addExp);
        var levels = CSVMagicWeaponLevel.Instance();
        if (levels.GetItem(after) is not { } reached || levels.GetItem(after + 1) is not { } next
            || GetSkill(attrType, after + 1) is not { } skill)
        {
            return false;
        }

        addLev = after - WeaponPassives.Level(row, attrType, attrExp);
        (leftExp, nextLevExp) = (attrExp + addExp - WeaponPassives.Needed(reached, skill), WeaponPassives.Needed(next, skill));
        return true;
    }

    /// <summary>The experience that decomposing gives, by passive type.</summary>
    public bool CalcWeaponTotalExp(MagicWeapon? kWeapon, out Dictionary<int, int>? kOutExps)
    {
        kOutExps = kWeapon is null ? null : WeaponPassives.Returned(kWeapon.Record);
        return kOutExps is { Count: > 0 };
    }

    public int CalcWeaponTotalExp(MagicWeapon? kWeapon) =>
        CalcWeaponTotalExp(kWeapon, out var byType) ? byType!.Values.Sum() : CalcBaseExpByQuality(RowOf(kWeapon)?.nQuality ?? 0);

    public int CalcBaseExpByQuality(int nQuality) => WeaponPassives.ExperienceOfQuality(nQuality);

    /// <summary>Empty while a slot can still grow, else the reason why none can.</summary>
    public string IsExpFull(int guid)
    {
        var weapon = GetMagicWeapon(guid);
        if (weapon is null || RowOf(weapon) is not { } row || !CalcWeaponAttrLev(weapon, out var levels))
        {
            return ConstString.Lan("UI_Weapon_Error02", true);
        }

        for (var slot = 0; slot < weapon.GetPassiveSkillCount(); slot++)
        {
            if (GetSkill(weapon.GetUltraAttr(slot), levels[slot]) is not { } skill)
            {
                return ConstString.Lan("UI_Weapon_Error02", true);
            }

            if (levels[slot] < WeaponPassives.TopLevel(row, skill))
            {
                return "";
            }
        }

        return ConstString.Lan("UI_Weapon_Cannot_Upgrade", true);
    }

    /// <summary>The player's stock that can go into this type.</summary>
    public int GetPSkillExpByType(int nType) =>
        SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_PSKILL_EXP, WeaponPassives.StockOf(nType));

    /// <summary>Name and type, abilities, and passive skills; none where a skill is unknown.</summary>
    public List<string>? GetWeaponTipDesc(MagicWeapon? kweapon)
    {
        if (kweapon is null || !CalcWeaponAttrLev(kweapon, out var levels))
        {
            return null;
        }

        var skills = levels.Take(kweapon.GetPassiveSkillCount())
            .Select((level, slot) => GetSkill(kweapon.GetUltraAttr(slot), level)).ToList();
        var name = ConstString.LanFormat("UI_NameWithKuang", kweapon.GetName());
        return skills.Contains(null) ? null :
        [
            $"{Highlight}{name}[-]   \n{ConstString.Lan("UI_Weapon_Type", true)}  {GetWeaponTypeName(kweapon.GetWeaponType())}",
            string.Join('\n',
                _abilityNames.Select((key, index) =>
                    ConstString.Pair(key, kweapon.GetBaseAttr(index), Highlight))),
            string.Concat(skills.Select(static skill => $"{Highlight}{skill!.NameOfAllLevels}  [-]{StringHelper.Level(skill.nLevel)}\n")),
        ];
    }
}
