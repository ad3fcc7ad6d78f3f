namespace Shared;

/// <summary>The draws: price, picture and buttons of each.</summary>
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
        /// <summary>What is drawn.</summary>
        public string strRewardMainType;
        public string nDesc;
        /// <summary>General shown on the row.</summary>
        public string strCardDesc;
        /// <summary>Layout, 1 to 3.</summary>
        public string strBoardType;
        /// <summary>Draws of each button.</summary>
        public string strBuyCount;
        /// <summary>Price of each button.</summary>
        public string strCost;
        public string strTitle;
        public string strBg;
        public string strBtnTex;
    }
}
