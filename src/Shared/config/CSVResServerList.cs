namespace Shared;

/// <summary>Servers that offer resource production.</summary>
[Table(Preloaded = false)]
public sealed partial class CSVResServerList
{
    public sealed partial class Item
    {
        public int id;
    }
}
