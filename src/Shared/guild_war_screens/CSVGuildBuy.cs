namespace Shared;

/// <summary>What the guild war sells for diamonds.</summary>
[Table]
public sealed partial class CSVGuildBuy
{
    public sealed partial class Item
    {
        /// <summary>The day's n-th extra battle, or 10000 and the layers of fatigue to clear.</summary>
        public int id;
        public int nCost;
    }
}
