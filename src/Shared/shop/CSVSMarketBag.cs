namespace Shared;

/// <summary>What a market position can hold.</summary>
[Table]
public sealed partial class CSVSMarketBag
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Bag that the row belongs to.</summary>
        public int nEntry;
        public int nItemID;
        /// <summary>Weight within the bag.</summary>
        public float fChance;
    }
}
