namespace Shared;

/// <summary>Rewards along a line of points.</summary>
[Table]
public sealed partial class CSVActivityStageReward
{
    /// <summary>The rewards along a line of points, lowest score first.</summary>
    public IReadOnlyList<Item> OfGroup(int group) =>
        [.. m_kItems.Values.Where(row => row.nGroupID == group).OrderBy(row => row.nScore)];

    public sealed partial class Item
    {
        public int id;
        /// <summary>Line that the row belongs to.</summary>
        public int nGroupID;
        public int nScore;
        [Last(2)] public int[] arrReward;
    }
}
