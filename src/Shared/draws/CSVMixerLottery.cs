namespace Shared;

/// <summary>The mixer, which makes a new card of old ones.</summary>
[Table]
public sealed partial class CSVMixerLottery
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>What each of the six cards must be.</summary>
        public string strCard;
        /// <summary>Cards to put in, 1 to 6.</summary>
        public int nCardNumCost;
        public int nResTypeCost;
        public int nResNumCost;
        public int nLotteryType;
        public string strMainTitle;
        public string strCardHelpTitle;

        public Reward Price => new((ERewardType)nResTypeCost, 0, nResNumCost);
    }
}
