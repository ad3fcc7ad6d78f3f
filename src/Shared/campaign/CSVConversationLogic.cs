namespace Shared;

/// <summary>What can be chosen when talking to the people of a city.</summary>
[Table]
public sealed partial class CSVConversationLogic
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Entries that are offered together.</summary>
        public int nGroupID;
        public string strCheckOpen;
        public string strTitle;
        public string nContent;
        public string nIcon;
    }
}
