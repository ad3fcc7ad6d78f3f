namespace Shared;

[Table]
public sealed partial class CSVAccumulationActivityRewardsSpecial
{
    public sealed partial class Item
    {
        public int id;
        public int iActivityId;
        public string strDesc;
        public int iRewardType;
        public int nGood1Type;
        public string sGood1Param;
        public int nGood1Count;
    }
}
