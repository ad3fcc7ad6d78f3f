namespace Shared;

/// <summary>Names of the attribute groups that runes are filtered by.</summary>
[Table]
public sealed partial class CSVAttrType
{
    public sealed partial class Item
    {
        public int id;
        public string strInfo;
    }
}
