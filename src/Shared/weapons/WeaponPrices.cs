/*
 * Turns table rows and settings into lists of rewards that serve as prices. The caller passes the
 * row of the step to be taken; fixed fees come from Settings. Prices kept as number triples go
 * through Charged, which drops the empty ones.
 */
namespace Shared;

/// <summary>What it takes to make a weapon better.</summary>
public static class WeaponPrices
{
    /// <summary>
    /// Callers read its columns without a null check, so the table must hold this row.
    /// </summary>
    public static CSVMagicWeaponConf.Item Settings => CSVMagicWeaponConf.Instance().GetItem(WeaponAbilities.SettingsRow)!;

    public static Reward Unlocking =>
        new(ERewardType.RG_NORMAL, (int)ENormalRewardType.RNT_SMELT_STONE, Settings.nSmeltUnlockCost);

    /// <summary>
    /// Copies kind and parameter from Unlocking, so a change of currency there applies here too.
    /// </summary>
    public static Reward Smelting => Unlocking with { Count = Settings.nSmeltRefreshCost };

    public static Reward SmeltingReset =>
        new(ERewardType.RG_NORMAL, (int)ENormalRewardType.RNT_SMELT_TICKET, Settings.nSmeltResetCost);

    /// <summary>Written as "kind|parameter|count&amp;kind|parameter|count".</summary>
    public static List<Reward> Awakening =>
        Charged(Settings.strJuexingCost.Split('&').Select(static entry => CellNumbers.All(entry)));

    public static List<Reward> Recasting(CSVMagicWeaponFormula.Item formula) =>
    [
        new(ERewardType.RT_CardSoul, 0, formula.nCostSoul),
        new(ERewardType.RT_WeaponItem, formula.nMaterialType, formula.nMaterialValue),
    ];

    /// <param name="isGuarded">The attempt can't cost the weapon a level.</param>
    public static List<Reward> Enhancing(CSVMagicWeaponEnhance.Item next, bool isGuarded) =>
    [
        new(ERewardType.RT_CardSoul, 0, next.nCostCardSoul),
        new(ERewardType.RT_Blood, 0, next.nCostBlood),
        .. isGuarded ? [new Reward(ERewardType.RT_BaodiQuan, 0, next.nBaodiquan)] : Array.Empty<Reward>(),
    ];

    /// <summary>
    /// Pays for exactly what is missing to the next level: with a span of 500 and 200 gained, 300
    /// experience plus the souls for 300. At the top level both counts are 0, but the entries
    /// remain.
    /// </summary>
    public static List<Reward> Fusing(PassiveProgress passive) =>
    [
        new(ERewardType.RG_PSKILL_EXP, WeaponPassives.StockOf(passive.Skill.nType), passive.Missing),
        new(ERewardType.RT_CardSoul, 0, SoulsForExperience(passive.Missing)),
    ];

    /// <summary>
    /// The fraction is cut, not rounded: at a rate of 0.5, 5 experience cost 2 souls.
    /// </summary>
    public static int SoulsForExperience(int experience) => (int)(Settings.fUpgradeCardsoulExpRate * experience);

    /// <summary>
    /// WeaponReturns also calls this for each level reached, so a change here alters what
    /// decomposing gives back.
    /// </summary>
    public static List<Reward> Forging(CSVMagicWeaponStrengthen.Item next) =>
        Charged([next.arrCost1, next.arrCost2, next.arrCost3]);

    /// <param name="partner">The general whose chips pay.</param>
    public static List<Reward> Resonating(CSVMagicWeaponResonance.Item next, int partner) =>
        [new(ERewardType.RG_RESONANCE_CHIP, partner, next.nCost1), .. Charged([next.arrCost2])];

    // A triple without a kind costs nothing.
    private static List<Reward> Charged(IEnumerable<int[]> triples) =>
        [.. triples.Where(static triple => triple.At(0) > 0)
            .Select(static triple => new Reward((ERewardType)triple[0], triple.At(1), triple.At(2)))];
}
