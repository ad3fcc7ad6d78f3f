namespace Shared;

/// <summary>The regions and the server that masters each.</summary>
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
