namespace Shared;

[Table]
public sealed partial class CSVGuildWarClientText
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nParam;
        public string strStartTime;
        public string strEndTime;
        public string strText;
    }
}
