namespace Shared;

/// <summary>The ids by which the platform knows the servers.</summary>
[Table]
public sealed partial class CSVSdkServerList
{
    public sealed partial class Item
    {
        public int id;
        public int sdkServerID;
    }
}
