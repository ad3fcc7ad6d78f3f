namespace Shared;

/// <summary>What founding a guild costs.</summary>
[Table]
public sealed partial class CSVGuildCreateCost
{
    public sealed partial class Item
    {
        /// <summary>1 souls, 2 diamonds.</summary>
        public int id;
        public int nCostType;
        public int nCostCount;
    }
}
