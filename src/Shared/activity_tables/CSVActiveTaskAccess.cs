namespace Shared;

/// <summary>Which parts of the active tasks are open: 1 all, 2 main tasks, 3 daily tasks.</summary>
[Table]
public sealed partial class CSVActiveTaskAccess
{
    public sealed partial class Item
    {
        public int id;
        public int nOpen;
        /// <summary>Hour and minute.</summary>
        [Last(1)] public int[] nRefreshTime;
        public int nServerid;
    }
}
