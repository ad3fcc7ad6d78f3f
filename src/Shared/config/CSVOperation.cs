namespace Shared;

/// <summary>March orders of troops without a kind of their own.</summary>
[Table]
public sealed partial class CSVOperation
{
    public sealed partial class Item
    {
        public int id;
        public int nPath;
        public int nMethod;
        public int nFormatioin;
    }
}
