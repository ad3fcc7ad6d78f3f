namespace Shared;

/// <summary>Luck and prices of the treasure board. Row 1 counts.</summary>
[Table]
public sealed partial class CSVTreasureLotteryConf
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Luck that a draw adds, up to nMaxLuck.</summary>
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
