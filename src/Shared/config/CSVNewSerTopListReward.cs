namespace Shared;

[Table]
public sealed partial class CSVNewSerTopListReward
{
    public sealed partial class Item
    {
        public int id;
        public int nDay;
        [Last(19)] public int[] arrRewardMails;
    }
}
