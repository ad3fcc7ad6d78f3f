/*
 * Lists pool rewards by group, each with its own count, weight, score and quality, so one group
 * can span several rows.
 */
namespace Shared;

/// <summary>Rewards of a pool draw.</summary>
[Table]
public sealed partial class CSVPoolLotteryAward
{
    public sealed partial class Item
    {
        public int id;
        public int nGroupID;
        [Last(2)] public int[] arrReward;
        public int nCount;
        public int nWeight;
        public int nScore;
        public int nQuality;
    }
}
