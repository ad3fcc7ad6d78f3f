namespace Shared;

[Table]
public sealed partial class CSVEvent
{
    public sealed partial class Item
    {
        public int id;
        public string name;
        public string strStartTime;
        public string strEndTime;
        public int nChapterID;
        public int nPreEvent;
        public int nPostEvent;
        public string strPostEvents;
        public int nProbability;
        public int nSuccessShowID;
        public int nFailShowID;
        public int nRewardID;
        public string strResourceReward;
        public string desc;
        public string strSimpleDesc;
        public int nQuickFlag;
    }
}
