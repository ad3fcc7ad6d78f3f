namespace Shared;

[Table]
public sealed partial class CSVCelebratInfo
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nTopLimit1;
        public int nTopLimit2;
        public int nTopLimit3;
        public int nRefreshRecover;
        public int nMaxAutoRefreshCount;
        public string strRefreshCost;
        public int nActivityId;
        public string strActivityTime;
        public string strFollowEventStr;
        public string strSubEventId;
    }
}
