namespace Shared;

[Table]
public sealed partial class CSVMercenaryConf
{
    public sealed partial class Item
    {
        public int id;
        public int nDayUseLimit;
        public int nDayRentedLimit;
        public int nUnlockZhanliLimit;
        [Last(4)] public int[] arrUnlockDimond;
        public int nBanditRewardPoint;
        public int nRentRewardPoint;
        public int nRentedRewardPoint;
        public bool bShuffleMercenaryList;
    }
}
