namespace Shared;

/// <summary>The rankings.</summary>
[Table]
public sealed partial class CSVTopList
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        /// <summary>Group of tabs in the ranking window.</summary>
        public int nUIType;
        public string strDesc;
        public int nToplistCapacity;
        public int nGlobalType;
        public int nMinJoinScore;
        /// <summary>Activity that owns the ranking.</summary>
        public int nActiveID;
        public string strStartTime;
        public int nUptPeriod;
        public int nRewardType;
        /// <summary>Broadcast of a new champion; {0} is the name.</summary>
        public string strChampionTitle;
        /// <summary>The reward panel's title.</summary>
        public string strRewardImg;
        /// <summary>Heads of the columns behind the place; null leaves one out.</summary>
        public string strCol1;
        public string strCol2;
        public string strCol3;
        public string strCol4;
        /// <summary>First place that an anniversary ranking asks for, up to nEndNum.</summary>
        public int nStartNum;
        public int nEndNum;
        public int nShowRewards;
        /// <summary>0 shows the time until the next reset where there is one, else the description.</summary>
        public int nNoticePriority;
    }
}
