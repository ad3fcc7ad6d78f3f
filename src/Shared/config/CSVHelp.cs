namespace Shared;

[Table]
public sealed partial class CSVHelp
{
    public sealed partial class Item
    {
        public int id;
        public string strTitle;
        public string strContent;
        public int nType;
        public int nSubType;
    }
}
