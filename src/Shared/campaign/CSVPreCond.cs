namespace Shared;

[Table]
public sealed partial class CSVPreCond
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nTargetSide;
        public int nParam1;
        public int nParam2;
        public int nParam3;
        public int nParam4;
        public int nParam5;
    }
}
