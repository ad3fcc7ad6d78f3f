namespace Shared;

/// <summary>The daily tasks.</summary>
[Table]
public sealed partial class CSVActiveTaskDailyLevel
{
    /// <summary>The number that the tasks of a day share: the numbers take turns in the order of the rows.</summary>
    public int OrderOf(DateTime day)
    {
        var orders = m_kItems.Values.Select(row => row.nDailyTaskOrder).Distinct().ToList();
        return orders.Count == 0 ? 0 : orders[(day - DateTime.UnixEpoch).Days % orders.Count];
    }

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
