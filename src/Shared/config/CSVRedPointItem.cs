namespace Shared;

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
