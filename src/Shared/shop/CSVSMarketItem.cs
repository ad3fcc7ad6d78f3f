namespace Shared;

[Table]
public sealed partial class CSVSMarketItem
{
    public sealed partial class Item
    {
        public int id;
        public int nItemClass;
        public string nItemType;
        public int nItemCount;
        public int nNeedZhanli;
        public int nPriceClass;
        public int nPriceType;
        public int nPriceCount;
        public int nParam1;
        public int nParam2;
        public int nLimitType;
        public int nLimitParam;
        public string strDesc;
    }
}
