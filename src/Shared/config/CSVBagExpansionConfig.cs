namespace Shared;

[Table]
public sealed partial class CSVBagExpansionConfig
{
    public sealed partial class Item
    {
        public int id;
        public int nBagType;
        public int nOldCapacity;
        public int nNewCapacity;
        [Last(2)] public int[] arrCost;
    }
}
