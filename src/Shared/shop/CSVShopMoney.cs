namespace Shared;

/// <summary>What money buys, by distribution channel.</summary>
[Table]
public sealed partial class CSVShopMoney
{
    public IEnumerable<Item> On(int channel) => m_kItems.Values.Where(row => row.nPlatformType == channel);

    public sealed partial class Item
    {
        public int id;
        public string sMoneyID;
        /// <summary>Diamonds in all, nExtraMoney of them a bonus.</summary>
        public int nMoneyValue;
        public int nExtraMoney;
        /// <summary>Channel.</summary>
        public int nPlatformType;
        public int nPlatformMoneyValue;
        /// <summary>Price shown on gift bags of this row.</summary>
        public int nRMBValue;
        public string sGoodsName;
        public int nOperaterID;
        public string sCenterIcon;
        public string sExtraIcon;
        /// <summary>Despite its name: the price as Japanese players read it.</summary>
        public string sPriceIcon;
        /// <summary>Price shown.</summary>
        public float fActualPrice;
        /// <summary>Not 0 is a monthly card.</summary>
        public int iIsLunaCard;
        /// <summary>Gift bags at this price.</summary>
        public string strGifts;
        /// <summary>Power needed to see it.</summary>
        public int powerLimit;

        /// <summary>The gift bags that this row has the price of.</summary>
        public IEnumerable<int> Bags => CellNumbers.All(strGifts).Where(static bag => bag != 0);

        public bool IsMonthCard => iIsLunaCard != 0;
    }
}
