namespace Shared;

/// <summary>Ranking rewards by place. The rows of one award type have consecutive ids, best places first.</summary>
[Table]
public sealed partial class CSVTopListAward
{
    /// <summary>
    /// What a place earns in a group of rewards:
    /// the tiers reach from the one before up to their own last place.
    /// </summary>
    public Item? Of(int awardType, int place) =>
        m_kItems.Values.Where(tier => tier.nAwardType == awardType && tier.nRank >= place).MinBy(static tier => tier.nRank);

    public sealed partial class Item
    {
        public int id;
        public int nAwardType;
        /// <summary>Last place that the row covers.</summary>
        public int nRank;
        public int nMailAward;
    }
}
