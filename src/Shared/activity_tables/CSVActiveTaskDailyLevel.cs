namespace Shared;

[Table]
public sealed partial class CSVActiveTaskDailyLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nDailyTaskOrder;
        public int nType;
        public string strParam;
        public int nRewardCount;
    }
}
