namespace Shared;

/// <summary>Messages of activities with a speaker.</summary>
[Table]
public sealed partial class CSVActivityPromptRich
{
    public sealed partial class Item
    {
        public int id;
        public int nActivityType;
        public string strText;
        public string strTexture;
        public string strName;
        public string strHead;
    }
}
