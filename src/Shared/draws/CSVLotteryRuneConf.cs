namespace Shared;

/// <summary>Settings of the rune draw.</summary>
[Table]
public sealed partial class CSVLotteryRuneConf
{
    public sealed partial class Item
    {
        public int id;
        public int nLotteryDropID;
        public int nGuaranteeDropID;
        /// <summary>Draws until the guaranteed one.</summary>
        public int nGuaranteeUnit;
        public int nActivityType;
        public int nCost;
        public int nLotteryType;
    }
}
