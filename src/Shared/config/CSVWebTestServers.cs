namespace Shared;

/// <summary>Servers that only testers see.</summary>
[Table]
public sealed partial class CSVWebTestServers
{
    public sealed partial class Item
    {
        public int id;
    }
}
