namespace Shared;

[Table]
public sealed partial class CSVLotteryType
{
    public sealed partial class Item
    {
        public int id;
        public int nResType;
        public int nResCount;
        public int nGodValue;
        public int nExtraResCount;
        public string strRewardMainType;
        public string nDesc;
        public string strCardDesc;
        public string strBoardType;
        public string strBuyCount;
        public string strCost;
        public string strTitle;
        public string strBg;
        public string strBtnTex;
    }
}
