namespace Shared;

/// <summary>Top arena rewards of days and seasons.</summary>
[Table]
public sealed partial class CSVTopArenaReward
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nLevel;
        public int nCond;
        public int nRewardMail;
        public string strTitleName;
    }
}
