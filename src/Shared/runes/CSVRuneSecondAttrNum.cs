namespace Shared;

[Table]
public sealed partial class CSVRuneSecondAttrNum
{
    public sealed partial class Item
    {
        public int id;
        public string strDropRate;
    }
}
