namespace Shared;

[Table]
public sealed partial class CSVTopArenaTitle
{
    public sealed partial class Item
    {
        public int id;
        public int nScore;
        public string strName;
        public string strIcon;
        public string strKuang;
    }
}
