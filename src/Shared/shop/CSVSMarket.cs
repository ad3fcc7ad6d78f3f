namespace Shared;

[Table]
public sealed partial class CSVSMarket
{
    public sealed partial class Item
    {
        public int id;
        public string strRefreshTime;
        public string strRefreshTimeDesc;
        public int nSystemLimitId;
        public int activityIDTime;
        [Last(49)] public int[] nDropBag;
        [Last(49)] public int[] nCanBuyCount;
        public string strName;
        public int nShowClass;
        public int nShowType;
        [Last(1)] public int[] attRefreshClass;
        [Last(1)] public int[] attPriceCount;
        public int activityID;
        public float fDiscount;
        public int nShowItemList;
        public int nBuyAllCost;
        public int nFreeRefreshCount;
        public int nLockCost;
        public string strIcon;
        public string strNPC;
        public string strNormalContent;
        public string strPsContent;
        public int nSpecialFlag;
    }
}
