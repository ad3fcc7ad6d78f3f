namespace Shared;

/// <summary>Master levels: fights with extra warriors and a goal of their own.</summary>
[Table]
public sealed partial class CSVMasterLevel
{
    public sealed partial class Item
    {
        /// <summary>
        /// How many times as strong its guest is for an army of that power: he has to keep up where his own blows are the goal.
        /// </summary>
        public float GuestsGrowth(float power) =>
            (MasterLevelWinType)arrStarType[0] == MasterLevelWinType.OUTPUT
            && CSVLevel.Instance().GetItem(id) is { nStandardZhanli: > 0 } level
                ? Math.Max(1, power / level.nStandardZhanli)
                : 1;

        public int id;
        /// <summary>Its first attachment is the reward shown.</summary>
        public int nRewardMail;
        public string strBigBG;
        /// <summary>Red, green, blue and alpha, 0 to 1.</summary>
        [Last(3)] public float[] bgColor;
        public string strBG;
        /// <summary>First: 2 puts the extra warriors on neither side.</summary>
        [Last(4)] public int[] arrExWarriorsType;
        [Last(4)] public int[] arrExWarriors;
        /// <summary>Round in which each arrives.</summary>
        [Last(4)] public int[] arrExWarriorJoinRound;
        [Last(4)] public int[] arrExDirection;
        public int nExStrattegy;
        [Last(19)] public int[] arrStarBind;
        /// <summary>First: the goal: 1 the warrior lives, 2 falls, 3 deals, 4 takes a share of the damage.</summary>
        [Last(19)] public int[] arrStarType;
        /// <summary>First: that share.</summary>
        [Last(19)] public float[] arrStarValue;
        public int nStableDropID;
        public int nStableDropCount;
        public int nExtraDropID;
        public int nExtraDropCount;
    }
}
