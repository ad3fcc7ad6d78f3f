namespace Shared;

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
        public int nMinValueGetGuildReward;
        public string strGuildRewardBg;
        public int nMinValueGetServerReward;
        public string strServerRewardBg;
        public int nRefresh;
        public int nUnlockInterval;
        public int nChallengeCount;
        public int nOpenDifficultyFactor;
        public int nChallengeBuyCount;
        public int nGetCount;
        public int nPrice;
        public string strChallengeBg;
        public int nBuffId;
        public string strEgg;
        public string strEggActivityBg;
        public string strGiftRefreshPeriod;
        public string strGiftPosition;
        public int nGiftMaxCount;
        public int nDropBagID;
        public int nDropMaxCount;
        public string nKMScenceID;
        public string nKMnum;
        public string nKMHight;
        public string nKMSpeed;
        public int nGiftDayRewardCount;
    }
}
