namespace Shared;

/// <summary>Settings of the meeting rooms, by region.</summary>
[Table]
public sealed partial class CSVDateConf
{
    public sealed partial class Item
    {
        public int id;
        public int nMasterServerID;
        public int nMasterServerTestID;
        public int nMaxRoom;
        public int nEnterLimit;
    }
}
