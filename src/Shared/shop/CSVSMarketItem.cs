namespace Shared;

/// <summary>The goods of the markets.</summary>
[Table]
public sealed partial class CSVSMarketItem
{
    public sealed partial class Item
    {
        public int id;
        public int nItemClass;
        /// <summary>Parameters of the reward.</summary>
        public string nItemType;
        public int nItemCount;
        public int nNeedZhanli;
        public int nPriceClass;
        /// <summary>Parameter of the price.</summary>
        public int nPriceType;
        public int nPriceCount;
        public int nParam1;
        /// <summary>Level of a training book.</summary>
        public int nParam2;
        /// <summary>1 asks for the card in nLimitParam.</summary>
        public int nLimitType;
        public int nLimitParam;
        public string strDesc;

        /// <summary>What of its class is sold.</summary>
        public int Thing => CellNumbers.First(nItemType);
    }
}
