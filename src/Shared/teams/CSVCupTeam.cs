namespace Shared;

/// <summary>Settings of the team cup, by region.</summary>
[Table]
public sealed partial class CSVCupTeam
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Year, month, day, weekday, hour and minute, separated by |.</summary>
        public string nTryoutOpen;
        /// <summary>Minutes.</summary>
        public int nTryoutDuration;
        public int nTryoutShowResultTime;
        public int nMasterServerID;
        public int nMasterServerTestID;
        public string strOpenTime;
        public int nProtectTime;
        public int nTryoutDelayTime;
        /// <summary>Days of a season.</summary>
        public int nPeriod;
        public string strLoserReward;
        public string strWinnerReward;
        public int nTeamSize;
        public int nTeamCountMax;
        public int nGuessDuration;
        public int nChampionReward;
        [Last(3)] public int[] arrTopRewards;
        [Last(1)] public int[] arrRandomRange;
    }
}
