namespace Shared;

/// <summary>Titles of the top arena, by score.</summary>
[Table]
public sealed partial class CSVTopArenaTitle
{
    public sealed partial class Item
    {
        public int id;
        public int nScore;
        public string strName;
        public string strIcon;
        /// <summary>Frame of the title.</summary>
        public string strKuang;
    }
}
