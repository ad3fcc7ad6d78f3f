namespace Shared;

/// <summary>Settings of the global arena, by region.</summary>
[Table]
public sealed partial class CSVGlobalArenaConf
{
    public sealed partial class Item
    {
        public int id;
        public string strOpenTime;
        public int nMasterServer;
        public int nPeriod;
        public int nPlayoffRest;
        public int nOrganizationPeriod;
        public int nWaitingPeriod;
        public int nPreparationPeriod;
        public int nBattlePeriod;
        public int nDefferTime;
        public int nDivisionCount;
        public int nDivisionPlayerCount;
        public int nSubdivisionCount;
        public int nNotifyMailID;
        public int nCheerMailID;
        /// <summary>Reward of a won bet, by round.</summary>
        [Last(14)] public int[] nBetReward;
        [Last(9)] public float[] fUnexpectedRatio;
        [Last(9)] public int[] nUnexpectedRewardMultiple;
        [Last(6)] public int[] nPlayonRewardMail;
        [Last(7)] public int[] nPlayoffRewardMail;
        [Last(7)] public int[] nFrameReward;
        public int nDefaultBetCount;
        public int nBuyBetLimit;
        [Last(2)] public int[] arrResourcePerBet;
        public int nDefaultCheerCount;
        public int nBuyCheerLimit;
        public int nDiamondPerCheerCount;
        [Last(63)] public int[] nPlayeOffSeats;
        [Last(3)] public int[] nWarchersPower;
        /// <summary>Frames of spectators, by power.</summary>
        [Last(3)] public string[] strWarchersBorder;
        public int nLimitBetTimes;
    }
}
