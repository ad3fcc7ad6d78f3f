namespace Shared;

/// <summary>The arena levels.</summary>
[Table]
public sealed partial class CSVArenaLevel
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>1 bronze, 2 silver, 3 gold.</summary>
        public int nType;
        /// <summary>Step within the metal.</summary>
        public int nSubType;
        public string strName;
        public string strIcon;
        /// <summary>Battles of the promotion series.</summary>
        public int nTotalBattleCount;
        public int nAdvNeedWinCount;
        /// <summary>Points to the next level; below 1 at the top.</summary>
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
        /// <summary>Reward of a lost battle.</summary>
        public string strLoserDetails;
        /// <summary>Reward of a won battle.</summary>
        public string strWinnerDetails;
        public int nWeakAddWinPoint;
        public int nWeakAddLosePoint;
        public int nNormalAddWinPoint;
        public int nNormalAddLosePoint;
        public int nStrongAddWinPoint;
        public int nStrongAddLosePoint;
    }
}
