namespace Shared;

[Table]
public sealed partial class CSVWebTestServers
{
    public sealed partial class Item
    {
        public int id;
    }
}
