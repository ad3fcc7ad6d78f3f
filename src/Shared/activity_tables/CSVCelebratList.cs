namespace Shared;

/// <summary>The kinds of blessing.</summary>
[Table]
public sealed partial class CSVCelebratList
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public string strIcon;
        public string strCost;
        /// <summary>For the sender.</summary>
        public string strReward1;
        public string strReward2;
        public string strReward3;
        public string strReward4;
        /// <summary>For whoever accepts.</summary>
        public string strGetReward1;
        public string strGetReward2;
        public string strGetReward3;
        public string strGetReward4;
        public int nRewardMail;
        public int nInfoIndex;
    }
}
