namespace Shared;

/// <summary>Rewards of an errand, by how many of its conditions the generals meet.</summary>
[Table]
public sealed partial class CSVResProductTaskReward
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Conditions to meet; 0 ends the list.</summary>
        public int nRewardCond1;
        public string strReward1;
        public int nRewardCond2;
        public string strReward2;
        public int nRewardCond3;
        public string strReward3;
        public int nRewardCond4;
        public string strReward4;
        public int nRewardCond5;
        public string strReward5;
    }
}
