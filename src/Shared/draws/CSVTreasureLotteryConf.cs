namespace Shared;

[Table]
public sealed partial class CSVTreasureLotteryConf
{
    public sealed partial class Item
    {
        public int id;
        public int nAddLuck;
        public int nMaxLuck;
        public int nLotCostType;
        public int nLotCostSubType;
        public int nLotCostCount;
        public int nRefreshCostType;
        public int nRefreshCostSubType;
        public int nRefreshCostCount;
    }
}
