namespace Shared;

[Table(Preloaded = false)]
public sealed partial class CSVResServerList
{
    public sealed partial class Item
    {
        public int id;
    }
}
