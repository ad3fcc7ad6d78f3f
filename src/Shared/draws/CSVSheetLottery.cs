namespace Shared;

/// <summary>The sheet draw: nine cells, and rewards for full lines.</summary>
[Table]
public sealed partial class CSVSheetLottery
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Rows of one sheet share it.</summary>
        public int nSheetId;
        public int nSheetWeight;
        /// <summary>0 a cell, else a line.</summary>
        public int nRewardType;
        /// <summary>Cell 1 to 9.</summary>
        public int nCellIdx;
        /// <summary>Cells of the line.</summary>
        public string strLineRewardLimit;
        public string strReward;
        public int nRewardWeight;
    }
}
