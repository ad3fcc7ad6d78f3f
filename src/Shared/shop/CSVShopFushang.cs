namespace Shared;

/// <summary>Goods of the rich merchant.</summary>
[Table]
public sealed partial class CSVShopFushang
{
    public sealed partial class Item
    {
        public int id;
        public int nCardID;
        public string strPrice;
        public string strMain;
        public int nCount;
        public int nType;
        public int nNum;
        public int nParam1;
        public int nParam2;
        public int nParam3;
        public int nParam4;
    }
}
