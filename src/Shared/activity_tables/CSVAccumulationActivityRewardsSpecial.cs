namespace Shared;

/// <summary>Goods of activities whose steps share one reward.</summary>
[Table]
public sealed partial class CSVAccumulationActivityRewardsSpecial
{
    public IEnumerable<Item> OfActivity(int activity) => m_kItems.Values.Where(row => row.iActivityId == activity);

    public sealed partial class Item
    {
        public int id;
        public int iActivityId;
        public string strDesc;
        /// <summary>0 lets the player pick; the activity's first row counts.</summary>
        public int iRewardType;
        public int nGood1Type;
        public string sGood1Param;
        public int nGood1Count;
    }
}
