namespace Shared;

/// <summary>Settings of the banquets.</summary>
[Table]
public sealed partial class CSVBanquet
{
    public sealed partial class Item
    {
        public int id;
        public int nActivityId;
        /// <summary>First and last hour, separated by a blank.</summary>
        public string nActivityTime;
        /// <summary>Banquets in all.</summary>
        public int nCount;
        public int nCDTimes;
        /// <summary>Red packets for each banquet held.</summary>
        public int nRedPacketNums;
        public int nRedPacketId;
        public int nRedPacketCounts;
        /// <summary>Seconds in which a packet can be opened.</summary>
        public int nDuration;
        public string nRedPacketTimes;
        public int nBanquetValueTop;
        public int nBanquetValueDemand;
        /// <summary>Price of the smallest of three banquets.</summary>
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
