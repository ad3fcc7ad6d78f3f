namespace Shared;

[Table]
public sealed partial class CSVShop
{
    public sealed partial class Item
    {
        public int id;
        public int nIndex;
        public int nType;
        public int nSubType;
        public int nCount;
        public int nPrice;
        public int nDaily;
        public int nSortID;
        public int nShowInShop;
        [Last(5)] public int[] arrStartTime;
        public int nExpireMinutes;
        public int nLimitPower;
    }
}
