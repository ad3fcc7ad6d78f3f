namespace Shared;

/// <summary>How rewards are announced, by where they come from.</summary>
[Table]
public sealed partial class CSVRewardSourceType
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Code sent with the reward; the last row of a code counts.</summary>
        public int nRewardSourceType;
        public string strName;
        /// <summary>1 raises no notice when the reward arrives.</summary>
        public int nNoticeType;
        /// <summary>Not 0 gathers waiting notices into one box.</summary>
        public int nMerge;
    }
}
