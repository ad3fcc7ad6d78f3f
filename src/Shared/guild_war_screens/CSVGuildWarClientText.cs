namespace Shared;

/// <summary>Notices of the guild war with a time of their own.</summary>
[Table]
public sealed partial class CSVGuildWarClientText
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>1 notice, 2 title, 3 round, 4 effect.</summary>
        public int nType;
        /// <summary>Round of a round's text.</summary>
        public int nParam;
        public string strStartTime;
        public string strEndTime;
        public string strText;
    }
}
