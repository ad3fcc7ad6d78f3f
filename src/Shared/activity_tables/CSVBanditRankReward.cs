namespace Shared;

/// <summary>Ranking rewards of the bandit hunt.</summary>
[Table]
public sealed partial class CSVBanditRankReward
{
    /// <summary>The letter that rewards a place; 0 for none.</summary>
    public int MailOf(int place) => m_kItems.Values.FirstOrDefault(row => row.nRank >= place)?.nRewardMail ?? 0;

    public sealed partial class Item
    {
        public int id;
        /// <summary>Last place that the row covers.</summary>
        public int nRank;
        public int nRewardMail;
    }
}
