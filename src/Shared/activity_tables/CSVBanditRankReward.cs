namespace Shared;

[Table]
public sealed partial class CSVBanditRankReward
{
    public sealed partial class Item
    {
        public int id;
        public int nRank;
        public int nRewardMail;
    }
}
