namespace Shared;

/// <summary>The military ranks, lowest first, with consecutive ids.</summary>
[Table]
public sealed partial class CSVCupCountryJunjieConf
{
    /// <summary>The rank that a merit holds; the highest one has no end.</summary>
    public Item? RankOf(int merit) =>
        m_kItems.Values.FirstOrDefault(row => row.nExpValue > merit) ?? m_kItems.Values.LastOrDefault();

    public sealed partial class Item
    {
        public int id;
        public string strJunjie;
        /// <summary>Merit at which the rank is left for the next.</summary>
        public int nExpValue;
        /// <summary>Merit added at the season's end.</summary>
        public int nAddReward;
        public int nMailReward;
    }
}
