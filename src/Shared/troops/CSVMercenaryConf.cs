namespace Shared;

/// <summary>Settings of lent generals and extra troop plans. Row 1 counts.</summary>
[Table]
public sealed partial class CSVMercenaryConf
{
    public sealed partial class Item
    {
        public int id;
        public int nDayUseLimit;
        public int nDayRentedLimit;
        /// <summary>Power that opens the extra troop plans.</summary>
        public int nUnlockZhanliLimit;
        /// <summary>Diamonds for each extra plan.</summary>
        [Last(4)] public int[] arrUnlockDimond;
        public int nBanditRewardPoint;
        public int nRentRewardPoint;
        public int nRentedRewardPoint;
        public bool bShuffleMercenaryList;
    }
}
