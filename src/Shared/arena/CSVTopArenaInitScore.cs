namespace Shared;

/// <summary>Score with which a player enters the season, by power.</summary>
[Table]
public sealed partial class CSVTopArenaInitScore
{
    public sealed partial class Item
    {
        public int id;
        public int nScore;
        public int nZhanli;
    }
}
