namespace Shared;

/// <summary>Settings of the smithy. Row 1 counts.</summary>
[Table]
public sealed partial class CSVMagicWeaponConf
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Experience that taking a weapon apart gives on top of its own, by quality up to diamond.</summary>
        [Last(5)] public int[] nQualityExp;
        [Last(5)] public int[] nQualityCostSoul;
        /// <summary>Share of blood, materials, strengthening and chips that taking apart gives back.</summary>
        public double fDecompseBloodRate;
        public double fDecomposeMaterialRate;
        public double fDecompseStrengthenCost;
        public double fDecomposeResonanceChip;
        /// <summary>Souls for a point of experience.</summary>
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
