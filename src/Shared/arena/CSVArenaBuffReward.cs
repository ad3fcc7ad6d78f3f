namespace Shared;

/// <summary>Extra rewards that an arena opponent can carry.</summary>
[Table]
public sealed partial class CSVArenaBuffReward
{
    public sealed partial class Item
    {
        public int id;
        public string strReward;
    }
}
