namespace Shared;

[Table]
public sealed partial class CSVTopArenaConf
{
    public sealed partial class Item
    {
        public int id;
        public string strOpenTime;
        public int nMasterServer;
        public int nMasterServerTestID;
        public int nPeriod;
        public int nFirstGodTheme;
        public int nDailyResetHour;
        public int nUpMatch;
        public int nDownMatch;
        public int nZhanliMatch;
        public int nAttackWinScore;
        public int nAttackFailScore;
        public int nDefenceWinScore;
        public int nDefenceFailScore;
        public int nRecordExpire;
        public int nMaxBattleChance;
        public int nAutoBattleChance;
        public int nRankNum;
        public int nBuyChancePrice;
        public int nBuyChanceReward;
        public int nBuyChanceMaxTime;
        public float fParam1;
        public float fParam2;
        public float fParam3;
    }
}
