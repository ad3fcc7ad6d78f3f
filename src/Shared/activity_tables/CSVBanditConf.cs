namespace Shared;

/// <summary>Settings of the bandit hunt, by region.</summary>
[Table]
public sealed partial class CSVBanditConf
{
    /// <summary>The first row's.</summary>
    public Item Settings => m_kItems.Values.First();

    public sealed partial class Item
    {
        public int id;
        public string strOpenTime;
        public int nMasterServer;
        public int nMasterServerTestID;
        public int nPeriod;
        public int nFirstBuffTheme;
        public int nDailyResetHour;
        public int nRankNum;
        public float fHappyDiscount;
        public string strHappyTime;
    }
}
