namespace Shared;

[Table]
public sealed partial class CSVArenaLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nSubType;
        public string strName;
        public string strIcon;
        public int nTotalBattleCount;
        public int nAdvNeedWinCount;
        public int nAdvNeedPoint;
        public int nAddWinPoint;
        public int nAddLosePoint;
        public int nReduceLosePoint;
        public int nAdvLoseReducePoint;
        public string strAdvlevel;
        public string strLoserReward;
        public string strNormalWinnerReward;
        public string strEarlyWinnerReward;
        public string strDailyReward;
        public string strDailyStoneReward;
        public string strLevelUpReward;
        public string strLevelUpStoneReward;
        public string strAdvLoserReward;
        public string strAdvWinnerReward;
        public string strLoserDetails;
        public string strWinnerDetails;
        public int nWeakAddWinPoint;
        public int nWeakAddLosePoint;
        public int nNormalAddWinPoint;
        public int nNormalAddLosePoint;
        public int nStrongAddWinPoint;
        public int nStrongAddLosePoint;
    }
}
