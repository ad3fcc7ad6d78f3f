namespace Shared;

[Table]
public sealed partial class CSVStoneReset
{
    public sealed partial class Item
    {
        public int id;
        public int nBlaze;
        public int nNeedDiamond;
    }
}
