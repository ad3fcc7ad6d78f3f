/*
 * Works out the refund for a batch of weapons by replaying the table rows of the levels each has
 * reached. Of joins five independent parts: materials, blood, experience and forging costs are
 * pooled over the whole batch, while chips are listed weapon by weapon. The rates come from
 * WeaponPrices.Settings, but materials and experience are returned without one.
 */
using velmorprotocol;

namespace Shared;

/// <summary>What decomposing weapons gives back.</summary>
public static class WeaponReturns
{
    public static List<Reward> Of(IReadOnlyList<OneMagicWeapon> weapons) =>
        [.. Materials(weapons), .. Blood(weapons), .. Experience(weapons), .. Forging(weapons), .. weapons.SelectMany(Chips)];

    /// <summary>Those of the weapon's formula, and of the steps before it.</summary>
    private static IEnumerable<Reward> Materials(IEnumerable<OneMagicWeapon> weapons)
    {
        var formulas = CSVMagicWeaponFormula.Instance();
        // Steps of the same subtype with a lower level are added to the formula's own: values 10,
        // 20 and 30 give 60 at the third step. The whole sum is filed under the material type of
        // the current formula. Weapons without a formula drop out.
        return from weapon in weapons
               let formula = formulas.GetItem(weapon.formulaID)
               where formula is not null
               let before = formulas.m_kItems.Values.Where(row => row.nSubType == formula.nSubType && row.nLevel < formula.nLevel)
               group formula.nMaterialValue + before.Sum(static row => row.nMaterialValue) by formula.nMaterialType into pile
               select new Reward(ERewardType.RT_WeaponItem, pile.Key, pile.Sum());
    }

    private static IEnumerable<Reward> Blood(IEnumerable<OneMagicWeapon> weapons)
    {
        // Adds the blood price of each level from 1 up to the present one, and stops at the first
        // level without a row.
        var spent = weapons.Sum(static weapon => Levels(weapon.enhanceLev, CSVMagicWeaponEnhance.Instance().GetItem)
            .TakeWhile(static row => row is not null).Sum(static row => row!.nCostBlood));
        // The rate applies once to the batch's total and the fraction is cut: 105 spent at 0.5
        // gives 52.
        var blood = (int)(spent * WeaponPrices.Settings.fDecompseBloodRate);
        return blood > 0 ? [new Reward(ERewardType.RT_Blood, 0, blood)] : [];
    }

    /// <summary>
    /// Types without a stock of their own fall into one pile here. Weapons unknown to the table
    /// yield null and add nothing.
    /// </summary>
    private static IEnumerable<Reward> Experience(IEnumerable<OneMagicWeapon> weapons) =>
        from weapon in weapons
        from pile in WeaponPassives.Returned(weapon) ?? []
        group pile.Value by WeaponPassives.StockOf(pile.Key) into stock
        where stock.Sum() > 0
        select new Reward(ERewardType.RG_PSKILL_EXP, stock.Key, stock.Sum());

    /// <summary>
    /// Shares are rounded before they are summed: two costs of 5 at a rate of 0.5 give 3 + 3 = 6,
    /// not 5. Levels without a row are skipped.
    /// </summary>
    private static IEnumerable<Reward> Forging(IEnumerable<OneMagicWeapon> weapons) =>
        from weapon in weapons
        from row in Levels(weapon.nStrengthenLevel, CSVMagicWeaponStrengthen.Instance().GetItem)
            .OfType<CSVMagicWeaponStrengthen.Item>()
        from cost in WeaponPrices.Forging(row)
        group Share(WeaponPrices.Settings.fDecompseStrengthenCost, cost.Count) by (cost.Kind, cost.Parameter) into pile
        select new Reward(pile.Key.Kind, pile.Key.Parameter, pile.Sum());

    /// <summary>
    /// Needs both a level and a general, whose id becomes the reward's parameter. Two weapons of
    /// one general give two entries.
    /// </summary>
    private static IEnumerable<Reward> Chips(OneMagicWeapon weapon) =>
        weapon is not { nResonanceLevel: > 0, nResonanceSubtype: > 0 } ? [] :
        [
            new(ERewardType.RG_RESONANCE_CHIP, weapon.nResonanceSubtype,
                Levels(weapon.nResonanceLevel, CSVMagicWeaponResonance.Instance().GetItem)
                    .Sum(static row => row is null ? 0 : Share(WeaponPrices.Settings.fDecomposeResonanceChip, row.nCost1))),
        ];

    /// <summary>
    /// Rows for levels 1 to reached, with null where one is missing, which callers must handle. Max
    /// keeps a negative level from making Range throw.
    /// </summary>
    private static IEnumerable<T?> Levels<T>(int reached, Func<int, T?> row) =>
        Enumerable.Range(1, Math.Max(0, reached)).Select(row);

    // Each price is rounded by itself.
    private static int Share(double rate, int count) => (int)((rate * count) + 0.5);
}
