/*
 * Adds up what a weapon is worth to its bearer from table rows found by its type, levels and
 * formula. InHand sums the abilities: own values, the bonus for a matching general and smelting
 * count for any weapon; spirits, awakening and strengthening only once it is awakened. ExtraPower
 * gathers the power that comes from skills and effects instead. Own is the base from which
 * smelting takes its shares, so a change there moves both. Nothing is cached here; the tables are
 * consulted on each call.
 */
using velmorprotocol;

namespace Shared;

/// <summary>What a weapon gives the commander who bears it.</summary>
public static class WeaponAbilities
{
    /// <summary>Stands in the passive slots that a weapon doesn't use.</summary>
    public const int NoPassive = 0xFFFF;
    public const int Slots = 3;
    /// <summary>
    /// Id of the settings row in CSVMagicWeaponConf, which awakening, the prices and the experience
    /// by quality all read.
    /// </summary>
    public const int SettingsRow = 1;

    /// <summary>
    /// A weapon without a row counts as type 0, the common one, and so gets the common columns.
    /// </summary>
    public static int Type(OneMagicWeapon weapon) => CSVMagicWeapon.Instance().GetItem(weapon.csvID)?.nType ?? 0;

    public static Abilities InHand(OneMagicWeapon weapon, SpiritBonus spirits, int cardId)
    {
        var type = Type(weapon);
        // The general's bonus loses its fraction before it goes to each ability alike: 12.9 adds
        // 12. Without a matching formula it is 0.
        var sum = Own(weapon, type) + Abilities.Each((int)(Exclusive(weapon.formulaID, cardId)?.Bonus ?? 0)) + Smelting(weapon);
        return weapon.bJueXing
            ? sum + spirits.Abilities + Abilities.Of(Awakened(type)) + Abilities.Of(Strengthened(weapon.nStrengthenLevel, type))
            : sum;
    }

    /// <summary>What it adds to the power beside its abilities.</summary>
    public static int ExtraPower(OneMagicWeapon weapon, SpiritBonus spirits) =>
        WeaponPassives.Power(weapon) + (weapon.bJueXing ? spirits.SkillPower : 0) + SmeltingPower(weapon);

    /// <summary>Rolled values and enhancement: what spirits and smelting take shares of.</summary>
    public static Abilities Own(OneMagicWeapon weapon, int type) =>
        Abilities.Of(weapon.baseAttrs) + Enhancement(type, weapon.enhanceLev);

    public static Abilities Enhancement(int type, int level) => CSVMagicWeaponEnhance.Instance().GetItem(level) is { } row
        ? Abilities.Of(ByType(type, row.arrCommon, row.arrKnife, row.arrSword, row.arrSpear, row.arrBow, row.arrFdFan))
        : default;

    public static int[]? Awakened(int type) => CSVMagicWeaponConf.Instance().GetItem(SettingsRow) is { } row
        ? ByType(type, row.arrJueXingStrengthenCommon, row.arrJueXingStrengthenKnife, row.arrJueXingStrengthenSword,
            row.arrJueXingStrengthenSpear, row.arrJueXingStrengthenBow, row.arrJueXingStrengthenFan)
        : null;

    /// <summary>
    /// Null for a level without a row. The columns are passed in the order of EEquipType, which
    /// differs from their order in the table class.
    /// </summary>
    public static int[]? Strengthened(int level, int type) => CSVMagicWeaponStrengthen.Instance().GetItem(level) is { } row
        ? ByType(type, row.arrCommonStrengthen, row.arrKnifeStrengthen, row.arrSwordStrengthen, row.arrSpearStrengthen,
            row.arrBowStrengthen, row.arrFdFanStrengthen)
        : null;

    /// <summary>A recast weapon is made for some generals: more of each ability, and more levels of one passive skill.</summary>
    public static (float Bonus, int PassiveType, int Levels)? Exclusive(int formulaId, int cardId) =>
        formulaId != 0 && CSVCard.Instance().GetItem(cardId) is not null
            && CSVMagicWeaponFormula.Instance().GetItem(formulaId) is { } formula
            && Array.IndexOf(formula.arrTargets, cardId) is >= 0 and var place
            ? (formula.arrBaseEnhance[place], formula.arrPassiveIDs[place], formula.arrPassiveLevs[place])
            : null;

    /// <summary>An awakened weapon multiplies what its bearer has won against fate.</summary>
    public static Abilities RebelFate(OneMagicWeapon? weapon, Abilities bonus) =>
        weapon is { bJueXing: true } && CSVMagicWeaponStrengthen.Instance().GetItem(weapon.nStrengthenLevel) is { } row
            ? Abilities.By(index => (int)((double)(row.arrRebelFatePercent[index] * bonus[index]) + 0.5))
            : bonus;

    public static Abilities Smelting(OneMagicWeapon weapon)
    {
        Abilities sum = default;
        foreach (var line in weapon.smeltAttrs?.values ?? [])
        {
            // Each line takes its share of Own and not of the running sum, so the order of lines
            // doesn't matter and shares don't compound.
            sum += Smelting(weapon, line);
        }

        return sum;
    }

    /// <summary>One line adds to one ability, if to any.</summary>
    public static Abilities Smelting(OneMagicWeapon weapon, ValuePair line)
    {
        var type = SmeltingType(line.key) ?? 0;
        var own = Own(weapon, Type(weapon));
        // A share is multiplied as long, since value times ability could exceed an int, and the
        // division drops the fraction. Other lines add their value as it is.
        return Abilities.By(index => !PassiveTypes.Raises(type, index) ? 0
            : PassiveTypes.IsShare(type) ? (int)((long)line.value * own[index] / PassiveTypes.Whole)
            : line.value);
    }

    /// <summary>
    /// Goes from the smelting row to its passive skill and takes that skill's type; null if either
    /// row is missing.
    /// </summary>
    public static int? SmeltingType(int rowId) =>
        CSVMagicWeaponSmeltAttr.Instance().GetItem(rowId) is { } row
            ? CSVPassiveSkill.Instance().GetItem(row.nPassiveSkill)?.nType
            : null;

    /// <summary>Of the lines that have a special effect.</summary>
    public static int SmeltingPower(OneMagicWeapon weapon) =>
        weapon.smeltAttrs?.values?.Sum(static line => EffectFactor(line) > 0 ? EffectPower(line) : 0) ?? 0;

    public static float EffectFactor(ValuePair line) => CSVMagicWeaponSmeltAttr.Instance().GetItem(line.key)?.fZhanliFactor ?? 0;

    /// <summary>
    /// MathF.Round takes halves to the even neighbour: 2.5 gives 2 and 3.5 gives 4, unlike the sums
    /// elsewhere that add 0.5 and cut.
    /// </summary>
    public static int EffectPower(ValuePair line) => (int)MathF.Round(EffectFactor(line) * line.value);

    /// <summary>
    /// The type is the index, so callers must pass common, knife, sword, spear, bow, fan. A type
    /// outside the lists gives null rather than an exception.
    /// </summary>
    private static int[]? ByType(int type, params ReadOnlySpan<int[]> lists) =>
        type >= 0 && type < lists.Length ? lists[type] : null;
}
