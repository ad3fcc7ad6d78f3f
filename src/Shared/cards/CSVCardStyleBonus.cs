namespace Shared;

/// <summary>What a general gains with every level, by style.</summary>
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
