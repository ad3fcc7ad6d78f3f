namespace Shared;

/// <summary>Passive skills that a new weapon draws from.</summary>
[Table]
public sealed partial class CSVPassiveSkillBag
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Bag that the row belongs to.</summary>
        public int nEntry;
        /// <summary>Kind of passive skill.</summary>
        public int nItemID;
        /// <summary>Weight within the bag.</summary>
        public float fChance;
    }
}
