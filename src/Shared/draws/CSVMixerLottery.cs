namespace Shared;

[Table]
public sealed partial class CSVMixerLottery
{
    public sealed partial class Item
    {
        public int id;
        public string strCard;
        public int nCardNumCost;
        public int nResTypeCost;
        public int nResNumCost;
        public int nLotteryType;
        public string strMainTitle;
        public string strCardHelpTitle;
    }
}
