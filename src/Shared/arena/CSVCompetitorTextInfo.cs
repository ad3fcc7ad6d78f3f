namespace Shared;

[Table]
public sealed partial class CSVCompetitorTextInfo
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nParam;
        public string strText;
    }
}
