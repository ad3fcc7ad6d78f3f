namespace Shared;

/// <summary>What the draw at the border gives: a line by its weight, then one of the line's four amounts by theirs.</summary>
public static class BorderPrizes
{
    /// <summary>With the least amount of each line.</summary>
    public static List<DrawPools.Prize> All()
    {
        var rows = CSVRebelfateLotteryList.Instance().m_kItems.Values;
        var sum = (float)rows.Sum(row => row.nWeight);
        return [.. rows.Select(row =>
            new DrawPools.Prize(row.id, new((ERewardType)row.nResType, row.nResSubType, row.nResCount1), row.nWeight / sum))];
    }

    public static Amount[] Amounts(CSVRebelfateLotteryList.Item row) =>
    [
        new(row.nResCount1, row.nSubWeight1), new(row.nResCount2, row.nSubWeight2),
        new(row.nResCount3, row.nSubWeight3), new(row.nResCount4, row.nSubWeight4),
    ];

    /// <summary>A row of the wish list is the general whose threads it gives.</summary>
    public static Reward Wished(CSVRebelFateIndicatedLotteryList.Item row) =>
        new(ERewardType.RG_REBEL_FATE_PIECE, row.id, row.nProductAmount);

    public static CSVRebelFateIndicatedLottery.Item? WishRules() => CSVRebelFateIndicatedLottery.Instance().GetItem(1);

    public sealed record Amount(int Count, int Weight);
}
