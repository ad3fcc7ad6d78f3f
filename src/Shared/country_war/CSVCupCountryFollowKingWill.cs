namespace Shared;

/// <summary>Rewards for following the king's orders, by how often. Ids run from 0 without gaps.</summary>
[Table]
public sealed partial class CSVCupCountryFollowKingWill
{
    /// <summary>The tier that this number of followed orders reaches.</summary>
    public Item? TierOf(int count) =>
        count == 0 ? null : m_kItems.Values.OrderByDescending(row => row.id).FirstOrDefault(row => row.nFollowCount <= count);

    public sealed partial class Item
    {
        public int id;
        public int nFollowCount;
        /// <summary>Percent more merit.</summary>
        public int nZhangongRate;
        public int nMailReward;
    }
}
