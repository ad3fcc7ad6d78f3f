namespace Shared;

[Table]
public sealed partial class CSVStone
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nType;
        public int nLevel;
        public int nUpgradeTimes;
        public int nUseStone;
        public int nNeedCardSoul;
        public int nWuli;
        public int nZhili;
        public int nBingli;
        public string strUpgrade;
        public string strStone;
    }
}
