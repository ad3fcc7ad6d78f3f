namespace Shared;

[Table]
public sealed partial class CSVRuneAttrBag
{
    public sealed partial class Item
    {
        public int id;
        public int nEntry;
        public int nItemID;
        public float fChance;
    }
}
