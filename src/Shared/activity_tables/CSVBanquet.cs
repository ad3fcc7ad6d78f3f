namespace Shared;

[Table]
public sealed partial class CSVBanquet
{
    public sealed partial class Item
    {
        public int id;
        public int nActivityId;
        public string nActivityTime;
        public int nCount;
        public int nCDTimes;
        public int nRedPacketNums;
        public int nRedPacketId;
        public int nRedPacketCounts;
        public int nDuration;
        public string nRedPacketTimes;
        public int nBanquetValueTop;
        public int nBanquetValueDemand;
        public string nCost1;
        public string nCost2;
        public string nCost3;
        public int nBanquetValue1;
        public int nBanquetValue2;
        public int nBanquetValue3;
        public int nReward1;
        public int nReward2;
        public int nReward3;
    }
}
