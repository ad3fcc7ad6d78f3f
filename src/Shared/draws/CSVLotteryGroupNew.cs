namespace Shared;

/// <summary>Which cards lie in which group of a draw.</summary>
[Table]
public sealed partial class CSVLotteryGroupNew
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Group that the row belongs to.</summary>
        public int nGroupType;
        public int nCardID;
        public int nLevel;
        public int nAdvLevel;
        /// <summary>Note for designers.</summary>
        public string strNotes;
    }
}
