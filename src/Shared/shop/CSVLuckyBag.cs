namespace Shared;

/// <summary>Lucky bags of the card shop.</summary>
[Table]
public sealed partial class CSVLuckyBag
{
    public sealed partial class Item
    {
        public int id;
        public string strLuckyBagName;
        public int iOpenCondition;
        /// <summary>Hours open; 0 for good.</summary>
        public int iHoldTime;
        public string strDailyTime;
        public string strCost;
        /// <summary>Bags to buy until the next refresh.</summary>
        public int iCountUpperLimit;
        /// <summary>Hours between refreshes.</summary>
        public int iRefreshTime;
        public string strLuckyBagTex;
        [Last(6)] public int[] iRewardId;
    }
}
