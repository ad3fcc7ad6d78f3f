namespace Shared;

/// <summary>Rewards along a line of points.</summary>
[Table]
public sealed partial class CSVActivityStageReward
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Line that the row belongs to.</summary>
        public int nGroupID;
        public int nScore;
        [Last(2)] public int[] arrReward;
    }
}
