namespace Shared;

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
