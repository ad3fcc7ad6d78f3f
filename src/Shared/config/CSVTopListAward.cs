namespace Shared;

/// <summary>Ranking rewards by place. The rows of one award type have consecutive ids, best places first.</summary>
[Table]
public sealed partial class CSVTopListAward
{
    public sealed partial class Item
    {
        public int id;
        public int nAwardType;
        /// <summary>Last place that the row covers.</summary>
        public int nRank;
        public int nMailAward;
    }
}
