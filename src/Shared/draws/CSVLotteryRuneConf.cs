namespace Shared;

[Table]
public sealed partial class CSVLotteryRuneConf
{
    public sealed partial class Item
    {
        public int id;
        public int nLotteryDropID;
        public int nGuaranteeDropID;
        public int nGuaranteeUnit;
        public int nActivityType;
        public int nCost;
        public int nLotteryType;
    }
}
