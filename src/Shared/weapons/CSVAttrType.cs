namespace Shared;

[Table]
public sealed partial class CSVAttrType
{
    public sealed partial class Item
    {
        public int id;
        public string strInfo;
    }
}
