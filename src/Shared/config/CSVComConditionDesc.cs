namespace Shared;

[Table]
public sealed partial class CSVComConditionDesc
{
    public sealed partial class Item
    {
        public int id;
        public int nSysType;
        public int nParam;
        public int nFlag;
        public string strDesc;
    }
}
