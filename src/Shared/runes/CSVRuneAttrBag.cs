namespace Shared;

/// <summary>Attributes that a new rune draws from.</summary>
[Table]
public sealed partial class CSVRuneAttrBag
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
