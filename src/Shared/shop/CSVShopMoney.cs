namespace Shared;

[Table]
public sealed partial class CSVShopMoney
{
    public sealed partial class Item
    {
        public int id;
        public string sMoneyID;
        public int nMoneyValue;
        public int nExtraMoney;
        public int nPlatformType;
        public int nPlatformMoneyValue;
        public int nRMBValue;
        public string sGoodsName;
        public int nOperaterID;
        public string sCenterIcon;
        public string sExtraIcon;
        public string sPriceIcon;
        public float fActualPrice;
        public int iIsLunaCard;
        public string strGifts;
        public int powerLimit;
    }
}
