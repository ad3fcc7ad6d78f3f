namespace Shared;

[Table]
public sealed partial class CSVSingleArenaRegion
{
    public sealed partial class Item
    {
        public int id;
        public string Name;
    }
}
