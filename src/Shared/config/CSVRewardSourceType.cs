namespace Shared;

[Table]
public sealed partial class CSVRewardSourceType
{
    public sealed partial class Item
    {
        public int id;
        public int nRewardSourceType;
        public string strName;
        public int nNoticeType;
        public int nMerge;
    }
}
