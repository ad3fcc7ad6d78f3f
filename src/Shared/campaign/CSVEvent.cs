namespace Shared;

/// <summary>Events that dispatched generals meet.</summary>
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
        /// <summary>Not 0 marks a big event.</summary>
        public int nPostEvent;
        public string strPostEvents;
        public int nProbability;
        /// <summary>How the event begins.</summary>
        public int nSuccessShowID;
        public int nFailShowID;
        public int nRewardID;
        public string strResourceReward;
        /// <summary>Text in the list of past events.</summary>
        public string desc;
        public string strSimpleDesc;
        /// <summary>1 can be settled automatically.</summary>
        public int nQuickFlag;
    }
}
