namespace Shared;

/// <summary>Messages of activities.</summary>
[Table]
public sealed partial class CSVActivityPrompt
{
    public sealed partial class Item
    {
        public int id;
        public string strMsgTitle;
        public string strMsgText;
    }
}
