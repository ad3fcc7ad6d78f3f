namespace Shared;

[Table]
public sealed partial class CSVMasterLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nRewardMail;
        public string strBigBG;
        [Last(3)] public float[] bgColor;
        public string strBG;
        [Last(4)] public int[] arrExWarriorsType;
        [Last(4)] public int[] arrExWarriors;
        [Last(4)] public int[] arrExWarriorJoinRound;
        [Last(4)] public int[] arrExDirection;
        public int nExStrattegy;
        [Last(19)] public int[] arrStarBind;
        [Last(19)] public int[] arrStarType;
        [Last(19)] public float[] arrStarValue;
        public int nStableDropID;
        public int nStableDropCount;
        public int nExtraDropID;
        public int nExtraDropCount;
    }
}
