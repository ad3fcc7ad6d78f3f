namespace Shared;

/// <summary>Rewards for invited friends, step by step from 1.</summary>
[Table]
public sealed partial class CSVInviteConfig
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Power level that the friends need.</summary>
        public int nZhanliLevel;
        /// <summary>How many friends.</summary>
        public int nNeedCount;
        public int nRewardType;
        public string nRewardParam;
        public int nRewardCount;
        public int nReward2Type;
        public string nReward2Param;
        public int nReward2Count;
        public int nReward3Type;
        public string nReward3Param;
        public int nReward3Count;
        public int nRewardParam3;

        /// <summary>One to three reward texts.</summary>
        public IEnumerable<string> Goods()
        {
            yield return RewardText.Slot(nRewardType, nRewardParam, nRewardCount);
            if (nReward2Type != 0 || nReward2Param != "0")
            {
                yield return RewardText.Slot(nReward2Type, nReward2Param, nReward2Count);
            }

            if (nReward3Type != 0 || nReward3Param != "0")
            {
                yield return RewardText.Slot(nReward3Type, nReward3Param, nReward3Count);
            }
        }
    }
}
