using System.Globalization;

namespace Shared;

/// <summary>What lies in the pools of the draws. The server draws by these rates, and the pages show them.</summary>
public static class DrawPools
{
    /// <summary>The rates of a pool add up to this.</summary>
    public const int Whole = 10000;

    /// <summary>All ten places of a pool, the empty ones with group 0.</summary>
    public static (int Group, int Rate)[] Places(CSVLotteryRateNew.Item pool) =>
    [
        (pool.nGroupID_1, pool.nGroupRate_1), (pool.nGroupID_2, pool.nGroupRate_2), (pool.nGroupID_3, pool.nGroupRate_3),
        (pool.nGroupID_4, pool.nGroupRate_4), (pool.nGroupID_5, pool.nGroupRate_5), (pool.nGroupID_6, pool.nGroupRate_6),
        (pool.nGroupID_7, pool.nGroupRate_7), (pool.nGroupID_8, pool.nGroupRate_8), (pool.nGroupID_9, pool.nGroupRate_9),
        (pool.nGroupID_10, pool.nGroupRate_10),
    ];

    public static IEnumerable<CSVLotteryGroupNew.Item> Members(int group) =>
        CSVLotteryGroupNew.Instance().m_kItems.Values.Where(row => group != 0 && row.nGroupType == group);

    /// <summary>The generals of a group share its rate evenly.</summary>
    public static List<Share> Shares(CSVLotteryRateNew.Item pool) =>
    [
        .. from place in Places(pool).DistinctBy(place => place.Group)
           let members = Members(place.Group).DistinctBy(row => row.nCardID).ToList()
           from member in members
           select new Share(member, (float)place.Rate / members.Count),
    ];

    /// <summary>In percent, the best quality first.</summary>
    public static IEnumerable<(int Quality, float Percent)> ByQuality(CSVLotteryRateNew.Item pool) =>
        from share in Shares(pool)
        group share.Rate by CSVCard.Instance().GetItem(share.Card.nCardID)?.nQuality ?? 0 into quality
        orderby quality.Key descending
        select (quality.Key, quality.Sum() * 100 / Whole);

    /// <summary>The pools that an activity puts in the place of a draw's own: "2 700|3 701".</summary>
    public static IEnumerable<int> NamedBy(CSVActivity.Item activity, int type) =>
        from entry in activity.strParam2.Split('|')
        let words = entry.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        where words.Length >= 2 && Number(words[0]) == type
        select Number(words[1]);

    /// <summary>The lines of a drop bag, each with its chance of being the one drawn, from 0 to 1.</summary>
    public static List<Prize> Bag(int bag)
    {
        var lines = CSVMagicWeaponBag.Instance().m_kItems.Values.Where(line => line.nEntry == bag).ToList();
        var sum = lines.Sum(line => line.fChance);
        return
        [
            .. from line in lines
               let item = CSVResourceItem.Instance().GetItem(line.nItemID)
               where item is not null
               select new Prize(item.id, RewardOf(item), sum > 0 ? line.fChance / sum : 0),
        ];
    }

    /// <summary>Of a bag of weapons and runes, in percent, the best quality first.</summary>
    public static IEnumerable<(int Quality, float Percent)> ByQuality(int bag) =>
        from prize in Bag(bag)
        group prize.Chance by QualityOf(prize.Reward) into quality
        orderby quality.Key descending
        select (quality.Key, quality.Sum() * 100);

    public static Reward RewardOf(CSVResourceItem.Item item) =>
        new((ERewardType)item.nItemClass, CellNumbers.All(item.nItemType).At(0), item.nItemCount);

    private static int QualityOf(Reward thing) => (thing.Kind == ERewardType.RT_Rune
        ? CSVRune.Instance().GetItem(thing.Parameter)?.nQuality
        : CSVMagicWeapon.Instance().GetItem(thing.Parameter)?.nQuality) ?? 0;

    private static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <param name="Rate">Of <see cref="Whole"/>.</param>
    public sealed record Share(CSVLotteryGroupNew.Item Card, float Rate);

    /// <param name="Item">A row of CSVResourceItem.</param>
    public sealed record Prize(int Item, Reward Reward, float Chance);
}
