namespace Shared;

/// <summary>Advertisements among the active tasks.</summary>
[Table]
public sealed partial class CSVActiveTaskAct
{
    public sealed partial class Item
    {
        public int id;
        public string strAdBg;
    }
}
