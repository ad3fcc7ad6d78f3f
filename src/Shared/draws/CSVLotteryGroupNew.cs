namespace Shared;

[Table]
public sealed partial class CSVLotteryGroupNew
{
    public sealed partial class Item
    {
        public int id;
        public int nGroupType;
        public int nCardID;
        public int nLevel;
        public int nAdvLevel;
        public string strNotes;
    }
}
