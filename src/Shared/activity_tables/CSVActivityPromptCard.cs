namespace Shared;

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
