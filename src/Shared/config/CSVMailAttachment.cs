namespace Shared;

/// <summary>What comes with a letter; the lines of one set belong together.</summary>
[Table]
public sealed partial class CSVMailAttachment
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Set that the line belongs to.</summary>
        public int nType;
        public int nGoodsType;
        /// <summary>Parameters of the reward.</summary>
        public string sParam;
        public int nGoodsCount;
    }
}
