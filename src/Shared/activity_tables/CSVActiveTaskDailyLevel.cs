namespace Shared;

/// <summary>The daily tasks.</summary>
[Table]
public sealed partial class CSVActiveTaskDailyLevel
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Tasks of one number come on the same day; the numbers take turns.</summary>
        public int nDailyTaskOrder;
        public int nType;
        public string strParam;
        public int nRewardCount;
    }
}
