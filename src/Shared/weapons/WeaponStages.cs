using velmorprotocol;

namespace Shared;

/// <summary>How good a weapon is by now, and which steps are open to it.</summary>
public static class WeaponStages
{
    /// <summary>The first quality that can be smelted; what is better than it can be awakened.</summary>
    public const int Gold = 4;

    public static int Quality(OneMagicWeapon weapon)
    {
        var resonance = weapon.nResonanceLevel > 0 ? CSVMagicWeaponResonance.Instance().GetItem(weapon.nResonanceLevel) : null;
        var recast = Formula(weapon) is not { } formula ? null
            : formula.nTarCsvID == 0 ? formula.nQuality
            : Row(formula.nTarCsvID)?.nQuality;
        return resonance?.nQuality ?? recast ?? Row(weapon.csvID)?.nQuality ?? 0;
    }

    /// <summary>Only a weapon that was recast into one better than gold can be awakened.</summary>
    public static bool CanAwaken(OneMagicWeapon weapon) =>
        Formula(weapon) is { nTarCsvID: > 0 } formula && Row(formula.nTarCsvID)?.nQuality > Gold;

    /// <summary>A common weapon suits every general.</summary>
    /// <param name="types">What the general bears; none for nobody.</param>
    public static bool Suits(int[]? types, int weaponId) =>
        types is not null && Row(weaponId) is { } row && (row.nType == (int)EEquipType.EQUIP_COMMON || types.Contains(row.nType));

    public static bool CanSmelt(OneMagicWeapon weapon) => Quality(weapon) >= Gold;

    public static bool CanResonate(OneMagicWeapon weapon) =>
        weapon.bJueXing && Formula(weapon) is { } formula && formula.arrResonanceSubType[0] != 0;

    /// <summary>Any first step, or the next one of the line that the weapon has begun; none for an unknown weapon.</summary>
    public static List<CSVMagicWeaponFormula.Item>? Recasts(OneMagicWeapon weapon)
    {
        var begun = Formula(weapon);
        return Row(weapon.csvID) is not { } row ? null :
        [
            .. CSVMagicWeaponFormula.Instance().m_kItems.Values.Where(formula =>
                formula.nType == row.nType && formula.nQuality == row.nQuality && formula.nLevel == (begun?.nLevel ?? 0) + 1
                && (begun is null || formula.nSubType == begun.nSubType)),
        ];
    }

    /// <summary>None at the highest level.</summary>
    public static CSVMagicWeaponStrengthen.Item? NextForging(OneMagicWeapon weapon) =>
        CSVMagicWeaponStrengthen.Instance().m_kItems.Values.ElementAtOrDefault(weapon.nStrengthenLevel);

    /// <summary>None at the highest level.</summary>
    public static CSVMagicWeaponResonance.Item? NextResonance(OneMagicWeapon weapon) =>
        CSVMagicWeaponResonance.Instance().m_kItems.Values.ElementAtOrDefault(weapon.nResonanceLevel);

    /// <summary>Resonance allows only so much forging.</summary>
    public static int ForgingAllowed(OneMagicWeapon weapon) =>
        CSVMagicWeaponResonance.Instance().GetItem(weapon.nResonanceLevel)?.nStrengthenLevelMax ?? 0;

    /// <summary>The generals whose chips can pay for the next resonance: once begun, only those of one.</summary>
    public static IEnumerable<int> Partners(OneMagicWeapon weapon) => weapon.nResonanceSubtype > 0
        ? [weapon.nResonanceSubtype]
        : Formula(weapon)?.arrResonanceSubType.Where(static card => card > 0) ?? [];

    private static CSVMagicWeaponFormula.Item? Formula(OneMagicWeapon weapon) =>
        CSVMagicWeaponFormula.Instance().GetItem(weapon.formulaID);

    private static CSVMagicWeapon.Item? Row(int id) => CSVMagicWeapon.Instance().GetItem(id);
}
