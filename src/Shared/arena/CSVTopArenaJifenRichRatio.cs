namespace Shared;

/// <summary>Luck in card activities, by top arena score.</summary>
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
