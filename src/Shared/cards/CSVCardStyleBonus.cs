namespace Shared;

[Table]
public sealed partial class CSVCardStyleBonus
{
    public sealed partial class Item
    {
        public int id;
        public string strStyleName;
        public int nWuliBonus;
        public int nZhiliBonus;
        public int nBingliBonus;
    }
}
