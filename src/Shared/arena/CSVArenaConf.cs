namespace Shared;

/// <summary>Settings of the arena. Row 1 counts.</summary>
[Table]
public sealed partial class CSVArenaConf
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Year to second, separated by |.</summary>
        public string strStartTime;
        public int nRefreshRecover;
        public int nRefreshCost;
        public int nMatchZhanli;
        public int nMaxTargetZhanli;
        public int nStrongBuffProb;
        public int nStrongBuff;
        public int nRevengeBuff;
        public string strRewardBuffProb;
        public string strRewardPointProb;
        public string strDailyRewardPoint;
        /// <summary>Chances that can be bought a day.</summary>
        public int nBuyChanceCount;
        public int nMaxAutoRefreshCount;
        public int nNormalLowScorePercent;
        public int nNormalHighScorePercent;
        public int nNormalLowScoreFix;
        public int nNormalHighScoreFix;
        public int nPowerLowScorePercent;
        public int nPowerHighScorePercent;
        public int nPowerLowScoreFix;
        public int nPowerHighScoreFix;
        public int nNormalLowSafe;
        public int nNormalHighSafe;
        public int nPowerLowSafe;
        public int nPowerHighSafe;
    }
}
