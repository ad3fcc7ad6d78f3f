namespace Shared;

[Table]
public sealed partial class CSVConversationLogic
{
    public sealed partial class Item
    {
        public int id;
        public int nGroupID;
        public string strCheckOpen;
        public string strTitle;
        public string nContent;
        public string nIcon;
    }
}
