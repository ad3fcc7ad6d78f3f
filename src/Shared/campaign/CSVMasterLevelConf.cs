namespace Shared;

/// <summary>Settings of the master campaign, by region.</summary>
[Table]
public sealed partial class CSVMasterLevelConf
{
    public sealed partial class Item
    {
        public int id;
        public int nMasterServer;
        [Last(5)] public int[] nStartTime;
        public int nCycleDays;
        public int nCardSoul;
        public int nChance;
        /// <summary>For the first place of the speed ranking.</summary>
        public int nChampionMail;
        /// <summary>For every other place.</summary>
        public int nRewardMail;
        public int nRewardCount;
        /// <summary>Diamonds for nChancePerPurchase more chances.</summary>
        public int nPurchasePrice;
        public int nChancePerPurchase;
        public int nPurchaseLimit;
    }
}
