namespace Shared;

/// <summary>Names of the arena regions.</summary>
[Table]
public sealed partial class CSVSingleArenaRegion
{
    public sealed partial class Item
    {
        public int id;
        public string Name;
    }
}
