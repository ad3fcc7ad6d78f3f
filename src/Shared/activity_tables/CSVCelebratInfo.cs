namespace Shared;

/// <summary>Celebrations in the city.</summary>
[Table]
public sealed partial class CSVCelebratInfo
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        /// <summary>Blessings to send.</summary>
        public int nTopLimit1;
        /// <summary>Blessings to accept.</summary>
        public int nTopLimit2;
        public int nTopLimit3;
        public int nRefreshRecover;
        public int nMaxAutoRefreshCount;
        public string strRefreshCost;
        public int nActivityId;
        /// <summary>First and last hour, separated by a blank.</summary>
        public string strActivityTime;
        public string strFollowEventStr;
        public string strSubEventId;
    }
}
