namespace Shared;

/// <summary>The markets, each with its keeper, stock and currency.</summary>
[Table]
public sealed partial class CSVSMarket
{
    /// <summary>All that a market can have, some of it only for those who have grown.</summary>
    public static IEnumerable<CSVSMarketItem.Item> Goods(int market) => (Instance().GetItem(market)?.nDropBag ?? [])
        .Where(static bag => bag != 0)
        .SelectMany(static bag => CSVSMarketBag.Instance().m_kItems.Values.Where(entry => entry.nEntry == bag))
        .Select(static entry => CSVSMarketItem.Instance().GetItem(entry.nItemID)).OfType<CSVSMarketItem.Item>();

    public sealed partial class Item
    {
        public int id;
        public string strRefreshTime;
        public string strRefreshTimeDesc;
        public int nSystemLimitId;
        public int activityIDTime;
        /// <summary>What each position draws from.</summary>
        [Last(49)] public int[] nDropBag;
        /// <summary>Purchases of each position, 0 without limit.</summary>
        [Last(49)] public int[] nCanBuyCount;
        public string strName;
        /// <summary>Currency shown, 0 for none.</summary>
        public int nShowClass;
        /// <summary>Its parameter.</summary>
        public int nShowType;
        /// <summary>Reward type that pays a refresh, one for each of two ways.</summary>
        [Last(1)] public int[] attRefreshClass;
        /// <summary>Its amount.</summary>
        [Last(1)] public int[] attPriceCount;
        /// <summary>Open only during that activity.</summary>
        public int activityID;
        public float fDiscount;
        public int nShowItemList;
        /// <summary>Price of everything at once, before discounts.</summary>
        public int nBuyAllCost;
        public int nFreeRefreshCount;
        /// <summary>Added to a refresh for each locked position.</summary>
        public int nLockCost;
        public string strIcon;
        public string strNPC;
        /// <summary>What the keeper says, lines separated by |.</summary>
        public string strNormalContent;
        /// <summary>The same after a purchase.</summary>
        public string strPsContent;
        public int nSpecialFlag;
    }
}
