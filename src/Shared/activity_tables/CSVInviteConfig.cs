namespace Shared;

[Table]
public sealed partial class CSVInviteConfig
{
    public sealed partial class Item
    {
        public int id;
        public int nZhanliLevel;
        public int nNeedCount;
        public int nRewardType;
        public string nRewardParam;
        public int nRewardCount;
        public int nReward2Type;
        public string nReward2Param;
        public int nReward2Count;
        public int nReward3Type;
        public string nReward3Param;
        public int nReward3Count;
        public int nRewardParam3;
    }
}
