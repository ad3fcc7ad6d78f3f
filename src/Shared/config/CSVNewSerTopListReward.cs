namespace Shared;

/// <summary>Ranking rewards while a server is new.</summary>
[Table]
public sealed partial class CSVNewSerTopListReward
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>The row counts until this day.</summary>
        public int nDay;
        /// <summary>Reward of each place, best first.</summary>
        [Last(19)] public int[] arrRewardMails;
    }
}
