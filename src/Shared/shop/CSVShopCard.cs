namespace Shared;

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
