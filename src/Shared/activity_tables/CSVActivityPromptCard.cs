namespace Shared;

/// <summary>Messages of activities with a card's picture.</summary>
[Table]
public sealed partial class CSVActivityPromptCard
{
    public sealed partial class Item
    {
        public int id;
        public int nActivityType;
        public string strTitle;
        public string strText;
        public string strTexture;
    }
}
