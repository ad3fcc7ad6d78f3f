namespace Shared;

/// <summary>Settings of the top arena, by region.</summary>
[Table]
public sealed partial class CSVTopArenaConf
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Year to second, separated by |.</summary>
        public string strOpenTime;
        public int nMasterServer;
        public int nMasterServerTestID;
        /// <summary>Days of a season.</summary>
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
        /// <summary>Most chances that a player can hold.</summary>
        public int nMaxBattleChance;
        public int nAutoBattleChance;
        public int nRankNum;
        /// <summary>Diamonds for nBuyChanceReward chances.</summary>
        public int nBuyChancePrice;
        public int nBuyChanceReward;
        /// <summary>Purchases a day.</summary>
        public int nBuyChanceMaxTime;
        public float fParam1;
        public float fParam2;
        public float fParam3;
    }
}
