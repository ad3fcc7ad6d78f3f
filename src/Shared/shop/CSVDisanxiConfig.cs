namespace Shared;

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
        public int nRFLotCost;
        public int nRFRstResID;
        public int nRFRstResSubID;
        public int nRFRstCost;
        public int nIsShowRFRstBtn;
    }
}
