namespace Shared;

/// <summary>Settings of the top team league.</summary>
[Table]
public sealed partial class CSVTopTeamConf
{
    public sealed partial class Item
    {
        public int id;
        public int iMasterServerID;
        public int iMasterServerTestID;
        public int iIsTest;
        public int nFetchTeamDuration;
        public int nTrialWaitDuration;
        public int nTrialPrepareDuration;
        [Last(3)] public int[] nFinalWait;
        public int nFinalPrepareDuration;
        public int nRewardRate;
        public int nBetRate1;
        public int nBetRate2;
        public int nBetRate3;
        public int nBetRate4;
        public int nExchangePowerLimit;
        public int nExchangeType;
        [Last(2)] public int[] nExchangePrice;
        public int nBetMailId;
        public int nBetRewardType;
        public int nBetMaxReward;
        public string strLikeReward;
    }
}
