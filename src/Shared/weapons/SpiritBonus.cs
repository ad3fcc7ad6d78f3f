using velmorprotocol;

namespace Shared;

/// <summary>What the spirits that are bound to an awakened weapon add.</summary>
public readonly record struct SpiritBonus(Abilities Abilities, int SkillPower)
{
    private const int GrowingAttributes = 2;

    /// <param name="own">The weapon's rolled values and enhancement.</param>
    /// <param name="slots">None for an empty slot, and for a spirit that isn't known.</param>
    public static SpiritBonus Of(Abilities own, IReadOnlyList<SpiritItem?> slots)
    {
        var (sum, power) = (default(Abilities), 0);
        foreach (var row in slots.OfType<SpiritItem>().SelectMany(Attributes))
        {
            sum += new Abilities(row.WuLi + Share(row.fWuli, own.Force), row.ZhiLi + Share(row.fZhiLi, own.Intelligence),
                row.BingLi + Share(row.fBingLi, own.Troops));
            power += row.SkillID == 0 ? 0 : CardAbilities.PowerOfSkill(row.SkillID);
        }

        var suit = Suit([.. slots.Select(static spirit => spirit?.csvID ?? 0)]);
        return new(sum, power + (suit is null ? 0 : CardAbilities.PowerOfSkill(suit.nSkillBase)));
    }

    /// <summary>The passive skills that single spirits bring.</summary>
    public static IEnumerable<int> Skills(IEnumerable<SpiritItem?> slots) =>
        slots.OfType<SpiritItem>().SelectMany(Attributes).Select(static row => row.SkillID).Where(static skill => skill != 0);

    /// <summary>The last of three spirits of one suit; none for any other three.</summary>
    public static CSVMagicWeaponSpirit.Item? Suit(int[] rowIds) =>
        Array.ConvertAll(rowIds, CSVMagicWeaponSpirit.Instance().GetItem) is [{ } first, { } second, { } third]
        && first.nSuitType == second.nSuitType && second.nSuitType == third.nSuitType ? third : null;

    /// <summary>In souls, as all experience of weapons; none at the highest level.</summary>
    public static Reward? PriceOfALevel(SpiritItem spirit) =>
        CSVMagicWeaponSpirit.Instance().GetItem(spirit.csvID) is { } row && spirit.level >= 1
            && spirit.level < row.nNeedExp.Length
            ? new Reward(ERewardType.RT_CardSoul, 0, WeaponPrices.SoulsForExperience(row.nNeedExp[spirit.level - 1]))
            : null;

    private static IEnumerable<CSVMagicWeaponSpiritAttr.Item> Attributes(SpiritItem spirit) =>
        (spirit.baseAttrID ?? []).Take(GrowingAttributes).Select(id => CSVMagicWeaponSpiritAttr.Instance().Find(id, spirit.level))
            .Append(CSVMagicWeaponSpiritAttr.Instance().Find(spirit.talentAttrID, 0))
            .OfType<CSVMagicWeaponSpiritAttr.Item>();

    private static int Share(float factor, int value) => (int)(((factor - 1) * value) + 0.5f);
}
