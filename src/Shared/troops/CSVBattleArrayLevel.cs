namespace Shared;

[Table]
public sealed partial class CSVBattleArrayLevel
{
    public sealed partial class Item
    {
        public int id;
        public string sLevel;
        public string sName;
        public int nAttr;
        public int nBingli;
        public int nNeedBattleGroove;
        public int nBattleGrooveBase;
        public int nCardSoulBase;
        public int nCostZhangongQuan;
        public string sPic;
    }
}
