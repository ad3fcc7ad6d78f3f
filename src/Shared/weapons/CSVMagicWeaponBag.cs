namespace Shared;

/// <summary>Drop bags: what fights, chests and boxes can give.</summary>
[Table]
public sealed partial class CSVMagicWeaponBag
{
    /// <summary>What a bag can give, in the table's order.</summary>
    public IEnumerable<CSVResourceItem.Item> ContentOf(int bag) =>
        m_kItems.Values.Where(row => row.nEntry == bag).Select(row => CSVResourceItem.Instance().GetItem(row.nItemID))
            .OfType<CSVResourceItem.Item>();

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
