namespace Shared;

[Table]
public sealed partial class CSVActivityLotStoneConsume
{
    public sealed partial class Item
    {
        public int id;
        public int nNum;
        public int nParam1;
        public int nParam2;
        public int nParam3;
        public int nParam4;
    }
}
