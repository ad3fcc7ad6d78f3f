namespace Shared;

/// <summary>Settings of the guild war, by region.</summary>
[Table]
public sealed partial class CSVGuildWar
{
    public sealed partial class Item
    {
        public int id;
        public string strOpenTime;
        public int nBidDuration;
        public string nDeployTime;
        public int nMasterServerID;
        public int nMasterServerTestID;
        public int nPeriod;
        public int nGuildCountPerServer;
        public int nRoundCount;
        public string strName;
        /// <summary>Lowest guild level.</summary>
        public int nMinlevel;
        /// <summary>Fewest members.</summary>
        public int nMincount;
        public int nGuildCountPerRound;
        public int nBaseGroupScore;
        public int nFightingRate;
        public int nWinGroupScore;
        public int nFailGroupScore;
        public string strNewServerTime;
        public int nMinGroupScore;
    }
}
