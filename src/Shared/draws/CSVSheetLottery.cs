namespace Shared;

[Table]
public sealed partial class CSVSheetLottery
{
    public sealed partial class Item
    {
        public int id;
        public int nSheetId;
        public int nSheetWeight;
        public int nRewardType;
        public int nCellIdx;
        public string strLineRewardLimit;
        public string strReward;
        public int nRewardWeight;
    }
}
