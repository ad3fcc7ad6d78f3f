namespace Shared;

/// <summary>Prices of the fate draw in the card shop. Row 1 counts.</summary>
[Table]
public sealed partial class CSVDisanxiConfig
{
    public sealed partial class Item
    {
        public int id;
        public int nRebelFateCol;
        public int nRFLotyType;
        public int nRFLotResID;
        public int nRFLotResSubID;
        /// <summary>Price of a draw.</summary>
        public int nRFLotCost;
        public int nRFRstResID;
        public int nRFRstResSubID;
        /// <summary>Price of a reset.</summary>
        public int nRFRstCost;
        public int nIsShowRFRstBtn;
    }
}
