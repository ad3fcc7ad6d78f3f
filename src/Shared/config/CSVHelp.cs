namespace Shared;

/// <summary>Pages of the help window.</summary>
[Table]
public sealed partial class CSVHelp
{
    public sealed partial class Item
    {
        public int id;
        public string strTitle;
        /// <summary>Every $ starts a new line.</summary>
        public string strContent;
        /// <summary>Topic, the window's first parameter.</summary>
        public int nType;
        /// <summary>Sub-topic, its second.</summary>
        public int nSubType;
    }
}
