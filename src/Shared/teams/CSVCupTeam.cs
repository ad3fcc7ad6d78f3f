namespace Shared;

[Table]
public sealed partial class CSVCupTeam
{
    public sealed partial class Item
    {
        public int id;
        public string nTryoutOpen;
        public int nTryoutDuration;
        public int nTryoutShowResultTime;
        public int nMasterServerID;
        public int nMasterServerTestID;
        public string strOpenTime;
        public int nProtectTime;
        public int nTryoutDelayTime;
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
