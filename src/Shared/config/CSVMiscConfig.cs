namespace Shared;

[Table]
public sealed partial class CSVMiscConfig
{
    public sealed partial class Item
    {
        public int id;
        public string strKey;
        public string strConfig;
        public string strNotes;
    }
}
