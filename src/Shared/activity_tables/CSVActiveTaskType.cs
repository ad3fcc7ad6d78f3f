namespace Shared;

/// <summary>The kinds of task.</summary>
[Table]
public sealed partial class CSVActiveTaskType
{
    public sealed partial class Item
    {
        public int id;
        public string strTypeDescribe;
        /// <summary>Where the task's button leads.</summary>
        public int nInterface;
    }
}
