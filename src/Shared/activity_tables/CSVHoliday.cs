namespace Shared;

/// <summary>Settings of the holiday. Row 1 counts.</summary>
[Table]
public sealed partial class CSVHoliday
{
    public sealed partial class Item
    {
        public int id;
        public int nMarketId1;
        public int nMarketId2;
        public int nMinServerValue;
        public string strBg;
        /// <summary>Own contribution needed for the guild's rewards; -1 has none.</summary>
        public int nMinValueGetGuildReward;
        public string strGuildRewardBg;
        /// <summary>Own points needed for the server's rewards; -1 has none.</summary>
        public int nMinValueGetServerReward;
        public string strServerRewardBg;
        public int nRefresh;
        public int nUnlockInterval;
        public int nChallengeCount;
        public int nOpenDifficultyFactor;
        public int nChallengeBuyCount;
        /// <summary>Challenges in one purchase.</summary>
        public int nGetCount;
        public int nPrice;
        public string strChallengeBg;
        public int nBuffId;
        /// <summary>A 1 among the numbers shows the hot events.</summary>
        public string strEgg;
        public string strEggActivityBg;
        public string strGiftRefreshPeriod;
        public string strGiftPosition;
        public int nGiftMaxCount;
        public int nDropBagID;
        public int nDropMaxCount;
        /// <summary>Scenes with floating decorations.</summary>
        public string nKMScenceID;
        /// <summary>How many, by scene.</summary>
        public string nKMnum;
        /// <summary>Height at which they start again, by scene.</summary>
        public string nKMHight;
        public string nKMSpeed;
        public int nGiftDayRewardCount;
    }
}
