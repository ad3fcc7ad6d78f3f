namespace Shared;

/// <summary>What can raise a red dot.</summary>
[Table]
public sealed partial class CSVRedPointItem
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nRelSystemID;
    }
}
