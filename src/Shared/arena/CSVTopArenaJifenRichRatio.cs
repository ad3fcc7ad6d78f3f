namespace Shared;

[Table]
public sealed partial class CSVTopArenaJifenRichRatio
{
    public sealed partial class Item
    {
        public int id;
        public int nJiFen;
        public int nRatio;
    }
}
