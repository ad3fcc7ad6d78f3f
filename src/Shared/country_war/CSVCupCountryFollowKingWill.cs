namespace Shared;

/// <summary>Rewards for following the king's orders, by how often. Ids run from 0 without gaps.</summary>
[Table]
public sealed partial class CSVCupCountryFollowKingWill
{
    public sealed partial class Item
    {
        public int id;
        public int nFollowCount;
        /// <summary>Percent more merit.</summary>
        public int nZhangongRate;
        public int nMailReward;
    }
}
