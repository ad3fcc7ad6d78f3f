namespace Shared;

/// <summary>Gift packages sold for diamonds.</summary>
[Table]
public sealed partial class CSVGiftPackage
{
    public sealed partial class Item
    {
        public int id;
        public int nUIType;
        public int nItemType;
        /// <summary>1 hides the package until its condition holds.</summary>
        public int bHide;
        public int nConditionID1;
        public int nConditionID2;
        /// <summary>May hold [max_buy_count] and [buy_count].</summary>
        public string strUITitle;
        public int nPrice;
        public int nDisplayBuyCount;
        /// <summary>Above 90000 without end.</summary>
        public int nBuyCountLimit;
        public string strRewardType1;
        public string strRewardType2;
        public string strRewardType3;
        public string strRewardType4;
        public string strRewardType5;
        public string strRewardType6;
    }
}
