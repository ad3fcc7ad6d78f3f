namespace Shared;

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
        public int nChampionMail;
        public int nRewardMail;
        public int nRewardCount;
        public int nPurchasePrice;
        public int nChancePerPurchase;
        public int nPurchaseLimit;
    }
}
