namespace Shared;

[Table]
public sealed partial class CSVFlipLotteryRewards
{
    public sealed partial class Item
    {
        public int id;
        public int nGroupID;
        [Last(2)] public int[] arrReward;
        public int nJoinRound;
        public int nLimit;
    }
}
