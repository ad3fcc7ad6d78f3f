namespace Shared;

/// <summary>Rewards for each step of an accumulation activity, up to seven goods.</summary>
[Table]
public sealed partial class CSVAccumulationActivityRewards
{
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
    }
}
