namespace Shared;

[Table]
public sealed partial class CSVSdkServerList
{
    public sealed partial class Item
    {
        public int id;
        public int sdkServerID;
    }
}
