namespace Shared;

[Table]
public sealed partial class CSVResProductTaskCondition
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public string strValue;
        public string StrDesc;
    }
}
