using Shared;
using velmorprotocol;
using static Client.UIWeaponOperation;

namespace Client;

/// <summary>Whether an operation applies to a held weapon, and whether the player could pay for it now.</summary>
public partial class SYSMagicWeapon
{
    // Only the first two lines are asked about.
    private const int LinesAsked = 2;

    public bool CheckCondition(EWeaponOperationUIType showType, int nGuid) =>
        GetMagicWeapon(nGuid) is { } weapon && showType switch
        {
            EWeaponOperationUIType.EWOUT_Recast => GetMatchFormulas(nGuid) is [_, ..] || weapon.GetQuality() >= WeaponStages.Gold,
            EWeaponOperationUIType.EWOUT_Upgrade => ELimitIndex.LI_WeaponUpgrade.IsOpen(),
            EWeaponOperationUIType.EWOUT_Smelt => weapon.GetQuality() >= WeaponStages.Gold,
            EWeaponOperationUIType.EWOUT_Awake => weapon.FormulaID > 0 && weapon.isUnlockAwake,
            EWeaponOperationUIType.EWOUT_Forge or EWeaponOperationUIType.EWOUT_Spirit => weapon.isAwake,
            EWeaponOperationUIType.EWOUT_Resonate => WeaponStages.CanResonate(weapon.Record),
            _ => true,
        };

    public bool CanFuse(int nGuid) =>
        Held(nGuid) is { } weapon && Enumerable.Range(0, GetMagicWeapon(nGuid)!.GetPassiveSkillCount())
            .Any(slot =>
                WeaponPassives.Progress(weapon, slot) is { IsFull: false } passive && CanPay(WeaponPrices.Fusing(passive)));

    public bool CanRecast(int nGuid) =>
        GetMatchFormulas(nGuid)?.Exists(static formula => CanPay(WeaponPrices.Recasting(formula))) == true;

    /// <summary>A recast weapon is better only in the hands of those whom it was made for.</summary>
    public bool GainsByRecast(int nGuid) => GetMagicWeapon(nGuid) is { } weapon
        && GetMatchFormulas(nGuid)!.Exists(formula => PowerAfter(weapon, formula) > PowerAfter(weapon, null));

    public bool CanUpgrade(int nGuid) => Held(nGuid) is { } weapon && weapon.enhanceLev < m_mwConfig.nEnhancemaxLev
        && CSVMagicWeaponEnhance.Instance().GetItem(weapon.enhanceLev + 1) is { } next
        && CanPay(WeaponPrices.Enhancing(next, false));

    public bool CanSmelt(int nGuid) => Held(nGuid) is { } weapon && (weapon.smeltAttrs?.values is not { Count: > 0 } lines
        ? CanPay([WeaponPrices.Unlocking])
        : CanPay([WeaponPrices.Smelting]) && lines.Take(LinesAsked).Any(static line =>
            CSVMagicWeaponSmeltAttr.Instance().GetItem(line.key) is { } row && !row.IsTop(line.value)));

    public bool CanAwake(int nGuid) => Held(nGuid) is { bJueXing: false, formulaID: > 0 } && CanPay(WeaponPrices.Awakening);

    public bool CanForge(int nGuid) => Held(nGuid) is { } weapon && weapon.nStrengthenLevel < WeaponStages.ForgingAllowed(weapon)
        && WeaponStages.NextForging(weapon) is { } next && CanPay(WeaponPrices.Forging(next));

    public bool CanResonate(int nGuid) => Held(nGuid) is { } weapon && WeaponStages.NextResonance(weapon) is { } next
        && WeaponStages.Partners(weapon).Any(partner => CanPay(WeaponPrices.Resonating(next, partner)));

    /// <summary>For the scripts, which awaken, forge and tune weapons; none after the last step.</summary>
    /// <param name="partner">The general whose chips pay for a resonance.</param>
    public List<Reward>? PricesOfNextStep(int nGuid, EWeaponOperationUIType operation, int partner) =>
        Held(nGuid) is not { } weapon ? null : operation switch
        {
            EWeaponOperationUIType.EWOUT_Awake => WeaponPrices.Awakening,
            EWeaponOperationUIType.EWOUT_Forge when WeaponStages.NextForging(weapon) is { } next => WeaponPrices.Forging(next),
            EWeaponOperationUIType.EWOUT_Resonate when WeaponStages.NextResonance(weapon) is { } next =>
                WeaponPrices.Resonating(next, partner),
            _ => null,
        };

    /// <param name="res">Kind, parameter and count; no kind costs nothing.</param>
    public bool CheckResEnough(int[] res) => res.At(0) < 1 || CanPay([new((ERewardType)res[0], res.At(1), res.At(2))]);

    private static bool CanPay(List<Reward> prices) => prices.TrueForAll(static price => UICost.Held(price) >= price.Count);

    private OneMagicWeapon? Held(int guid) => GetMagicWeapon(guid)?.Record;
}
