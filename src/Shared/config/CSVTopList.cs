namespace Shared;

[Table]
public sealed partial class CSVTopList
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nUIType;
        public string strDesc;
        public int nToplistCapacity;
        public int nGlobalType;
        public int nMinJoinScore;
        public int nActiveID;
        public string strStartTime;
        public int nUptPeriod;
        public int nRewardType;
        public string strChampionTitle;
        public string strRewardImg;
        public string strCol1;
        public string strCol2;
        public string strCol3;
        public string strCol4;
        public int nStartNum;
        public int nEndNum;
        public int nShowRewards;
        public int nNoticePriority;
    }
}
