namespace Shared;

[Table]
public sealed partial class CSVGiftPackage
{
    public sealed partial class Item
    {
        public int id;
        public int nUIType;
        public int nItemType;
        public int bHide;
        public int nConditionID1;
        public int nConditionID2;
        public string strUITitle;
        public int nPrice;
        public int nDisplayBuyCount;
        public int nBuyCountLimit;
        public string strRewardType1;
        public string strRewardType2;
        public string strRewardType3;
        public string strRewardType4;
        public string strRewardType5;
        public string strRewardType6;
    }
}
