using velmorprotocol;

namespace Shared;

/// <summary>What a weapon gives the commander who bears it.</summary>
public static class WeaponAbilities
{
    /// <summary>Stands in the passive slots that a weapon doesn't use.</summary>
    public const int NoPassive = 0xFFFF;

    public static Abilities InHand(OneMagicWeapon weapon, int cardId) => Abilities.Of(weapon.baseAttrs) + Exclusive(weapon, cardId) + Enhancement(weapon);

    /// <summary>The power of the weapon's passives at the levels that their experience reaches.</summary>
    public static int PassivePower(OneMagicWeapon weapon) => CSVMagicWeapon.Instance().GetItem(weapon.csvID) is { } row
        ? (weapon.ultraAttrs ?? []).Zip(weapon.ultraExps ?? [], (type, experience) => Passive(type, PassiveLevel(row, type, experience))?.nAddZhanli ?? 0).Sum()
        : 0;

    public static int PassiveLevel(CSVMagicWeapon.Item weapon, int type, int experience)
    {
        if (Passive(type, 1) is not { } first)
        {
            return 0;
        }

        var isSkill = first.nPassive != 0;
        return Enumerable.Range(1, isSkill ? weapon.nPassiveMaxLev : weapon.nAttrMaxLev)
            .TakeWhile(level => CSVMagicWeaponLevel.Instance().GetItem(level) is { } row && experience >= (isSkill ? row.nPassiveSkillExp : row.nAttrExp))
            .Count();
    }

    private static CSVPassiveSkill.Item? Passive(int type, int level) => CSVPassiveSkill.Instance().m_kItems.Values.FirstOrDefault(row => row.nType == type && row.nLevel == level);

    // A recast weapon is made for some generals.
    private static Abilities Exclusive(OneMagicWeapon weapon, int cardId) =>
        CSVMagicWeaponFormula.Instance().GetItem(weapon.formulaID) is { } formula && Array.IndexOf(formula.arrTargets, cardId) is >= 0 and var place
            ? Abilities.Each((int)formula.arrBaseEnhance[place])
            : default;

    private static Abilities Enhancement(OneMagicWeapon weapon) => CSVMagicWeaponEnhance.Instance().GetItem(weapon.enhanceLev) is not { } row ? default : Abilities.Of(CSVMagicWeapon.Instance().GetItem(weapon.csvID)?.nType switch
    {
        0 => row.arrCommon,
        1 => row.arrKnife,
        2 => row.arrSword,
        3 => row.arrSpear,
        4 => row.arrBow,
        5 => row.arrFdFan,
        _ => null,
    });
}
