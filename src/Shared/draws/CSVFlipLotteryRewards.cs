namespace Shared;

/// <summary>Rewards under the cards of a flip draw.</summary>
[Table]
public sealed partial class CSVFlipLotteryRewards
{
    public sealed partial class Item
    {
        public int id;
        public int nGroupID;
        [Last(2)] public int[] arrReward;
        /// <summary>Round from which the reward takes part.</summary>
        public int nJoinRound;
        public int nLimit;
    }
}
