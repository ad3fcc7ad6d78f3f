namespace Shared;

/// <summary>What the boxes of a box draw hold.</summary>
[Table]
public sealed partial class CSVBoxLotteryAward
{
    public sealed partial class Item
    {
        public int id;
        public int nGroupID;
        [Last(2)] public int[] arrReward;
        public int nQuality;
    }
}
