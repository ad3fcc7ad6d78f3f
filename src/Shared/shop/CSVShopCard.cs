namespace Shared;

/// <summary>Cards of the shop that a payment unlocks.</summary>
[Table]
public sealed partial class CSVShopCard
{
    public sealed partial class Item
    {
        public int id;
        public int nShopID;
        public int nChargeLimit;
    }
}
