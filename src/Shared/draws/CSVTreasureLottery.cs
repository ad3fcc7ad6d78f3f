namespace Shared;

[Table]
public sealed partial class CSVTreasureLottery
{
    public sealed partial class Item
    {
        public int id;
        public int nActivityID;
        public int nPos;
        public int nDropBag;
        public int nWeight;
        public int nIsRare;
    }
}
