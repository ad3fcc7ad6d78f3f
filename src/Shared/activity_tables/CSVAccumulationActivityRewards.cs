namespace Shared;

/// <summary>Rewards for each step of an accumulation activity, up to seven goods.</summary>
[Table]
public sealed partial class CSVAccumulationActivityRewards
{
    /// <summary>The steps of an activity, in the table's order.</summary>
    public IEnumerable<Item> OfActivity(int activity) => m_kItems.Values.Where(row => row.iActivityId == activity);

    public sealed partial class Item
    {
        public int id;
        public int iActivityId;
        public string strDesc;
        /// <summary>0 lets the player pick nMaxRewardCount of them, else all are given.</summary>
        public int iRewardType;
        public int nMaxRewardCount;
        /// <summary>0 leaves the slot empty.</summary>
        public int nGood1Type;
        public string sGood1Param;
        public int nGood1Count;
        public int nGood2Type;
        public string sGood2Param;
        public int nGood2Count;
        public int nGood3Type;
        public string sGood3Param;
        public int nGood3Count;
        public int nGood4Type;
        public string sGood4Param;
        public int nGood4Count;
        public int nGood5Type;
        public string sGood5Param;
        public int nGood5Count;
        public int nGood6Type;
        public string sGood6Param;
        public int nGood6Count;
        public int nGood7Type;
        public string sGood7Param;
        public int nGood7Count;

        /// <summary>What the filled slots hold, as reward texts.</summary>
        public string[] Goods() =>
        [
            .. new[]
            {
                (nGood1Type, sGood1Param, nGood1Count),
                (nGood2Type, sGood2Param, nGood2Count),
                (nGood3Type, sGood3Param, nGood3Count),
                (nGood4Type, sGood4Param, nGood4Count),
                (nGood5Type, sGood5Param, nGood5Count),
                (nGood6Type, sGood6Param, nGood6Count),
                (nGood7Type, sGood7Param, nGood7Count),
            }.Where(static slot => slot.Item1 != 0).Select(static slot => RewardText.Slot(slot.Item1, slot.Item2, slot.Item3)),
        ];
    }
}
