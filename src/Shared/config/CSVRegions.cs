namespace Shared;

[Table]
public sealed partial class CSVRegions
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nRegionMasterServerIDTest;
        public int nRegionMasterServerID;
    }
}
