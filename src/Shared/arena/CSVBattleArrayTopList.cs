namespace Shared;

[Table]
public sealed partial class CSVBattleArrayTopList
{
    public sealed partial class Item
    {
        public int id;
        public int nAttr;
        public int nBingli;
        public int nPrestige;
        public string sTitle;
    }
}
