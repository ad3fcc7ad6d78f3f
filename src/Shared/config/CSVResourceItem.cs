namespace Shared;

[Table]
public sealed partial class CSVResourceItem
{
    public sealed partial class Item
    {
        public int id;
        public int nItemClass;
        public string nItemType;
        public int nItemCount;
        public string stringItemDesc;
        public string stringItemNotice;
    }
}
