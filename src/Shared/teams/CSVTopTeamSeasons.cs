namespace Shared;

/// <summary>The seasons of the top team league.</summary>
[Table]
public sealed partial class CSVTopTeamSeasons
{
    public sealed partial class Item
    {
        public int id;
        public string strOpenTime;
        public int nDurationTime;
        public int iTrialTeamReward;
        public int iTrialWinGradeReward;
        public int iTrialFailGradeReward;
        [Last(3)] public int[] arrFinalTeamReward;
        [Last(4)] public int[] arrFinalServerReward;
        public string strPrimaryTime;
        public string strAdvancedTime;
    }
}
