namespace Shared;

/// <summary>The four guardian stones and what each of their steps costs and adds.</summary>
[Table]
public sealed partial class CSVStone
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        /// <summary>0 to 3.</summary>
        public int nType;
        public int nLevel;
        /// <summary>Steps of this level.</summary>
        public int nUpgradeTimes;
        /// <summary>Stones that a step takes.</summary>
        public int nUseStone;
        public int nNeedCardSoul;
        /// <summary>Force of one step, like the next two.</summary>
        public int nWuli;
        public int nZhili;
        public int nBingli;
        public string strUpgrade;
        public string strStone;
    }
}
