namespace Shared;

/// <summary>Rewards of an errand, by how many of its conditions the generals meet.</summary>
[Table]
public sealed partial class CSVResProductTaskReward
{
    /// <summary>The rewards of an errand, each with the conditions to meet.</summary>
    public IReadOnlyList<(int Conditions, string Reward)> TiersOf(int task) => GetItem(task) is not { } row ? [] :
    [
        .. new[]
        {
            (row.nRewardCond1, row.strReward1), (row.nRewardCond2, row.strReward2), (row.nRewardCond3, row.strReward3),
            (row.nRewardCond4, row.strReward4), (row.nRewardCond5, row.strReward5),
        }.Where(tier => tier.Item1 > 0),
    ];

    public sealed partial class Item
    {
        public int id;
        /// <summary>Conditions to meet; 0 ends the list.</summary>
        public int nRewardCond1;
        public string strReward1;
        public int nRewardCond2;
        public string strReward2;
        public int nRewardCond3;
        public string strReward3;
        public int nRewardCond4;
        public string strReward4;
        public int nRewardCond5;
        public string strReward5;
    }
}
