namespace Shared;

[Table]
public sealed partial class CSVLuckyBag
{
    public sealed partial class Item
    {
        public int id;
        public string strLuckyBagName;
        public int iOpenCondition;
        public int iHoldTime;
        public string strDailyTime;
        public string strCost;
        public int iCountUpperLimit;
        public int iRefreshTime;
        public string strLuckyBagTex;
        [Last(6)] public int[] iRewardId;
    }
}
