namespace Shared;

[Table]
public sealed partial class CSVMagicWeaponConf
{
    public sealed partial class Item
    {
        public int id;
        [Last(5)] public int[] nQualityExp;
        [Last(5)] public int[] nQualityCostSoul;
        public double fDecompseBloodRate;
        public double fDecomposeMaterialRate;
        public double fDecompseStrengthenCost;
        public double fDecomposeResonanceChip;
        public double fUpgradeCardsoulExpRate;
        public int nEnhancemaxLev;
        public float fQdtgRate;
        public int nQdtgBaodiCount;
        public int nSmeltResetCost;
        public int nSmeltUnlockCost;
        public int nSmeltRefreshCost;
        public string arrSmeltRate;
        public string strJuexingCost;
        [Last(2)] public int[] arrJueXingStrengthenCommon;
        [Last(2)] public int[] arrJueXingStrengthenKnife;
        [Last(2)] public int[] arrJueXingStrengthenSword;
        [Last(2)] public int[] arrJueXingStrengthenSpear;
        [Last(2)] public int[] arrJueXingStrengthenBow;
        [Last(2)] public int[] arrJueXingStrengthenFan;
    }
}
