namespace Shared;

/// <summary>Settings of the bond between an old player and a new one.</summary>
[Table]
public sealed partial class CSVActivityAlignmentConf
{
    public sealed partial class Item
    {
        public int id;
        public int nZhanliLimit;
        [Last(2)] public int[] nSeniorSeatUnlockZhanli;
        public int nTaskDays;
        public int nAlignFriendLastOnlineLimit;
        public int nSendGiftFailedMail;
        public int nTaskNumberPerDay;
        [Last(1)] public int[] nTeamTaskCount;
        public int nChooseTaskNumberPerDay;
        public int nSeniorChangeJuniorTaskChance;
        public int nSeniorCompleteReward;
        [Last(1)] public int[] nSeniorSendGiftAddScore;
        public string strAlignRewardSenior;
        public string strAlignRewardJunior;
        public int nSeniorTaskAward;
        public int nSeniorSendCardScore;
        public int nSeniorSendSpiritScore;
        public int nGiftCardLevelLimit;
        public int nGiftCardNumberLimit;
        public int nGiftSpiritLevelLimit;
        public int nGiftSpiritNumberLimit;
        [Last(1)] public int[] nJuniorMSZhanliRange;
        public int nJuniorMSReturnType;
        public int nJuniorMSScore;
        public int nMoveServerDaysLimit;
        [Last(1)] public int[] nMSLimit;
        public int nLimit;
        public int nServerDay;
        public int nRecallZhanli;
        public string strJuniorRecallReward;
        public string strSeniorRecallReward;
        public int nShareAward;
        public int nFriendLastTime;
    }
}
