namespace Shared;

/// <summary>Ranking rewards of the bandit hunt.</summary>
[Table]
public sealed partial class CSVBanditRankReward
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Last place that the row covers.</summary>
        public int nRank;
        public int nRewardMail;
    }
}
