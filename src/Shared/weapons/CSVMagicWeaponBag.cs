namespace Shared;

/// <summary>Drop bags: what fights, chests and boxes can give.</summary>
[Table]
public sealed partial class CSVMagicWeaponBag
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
