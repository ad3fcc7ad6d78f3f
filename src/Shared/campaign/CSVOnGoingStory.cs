namespace Shared;

[Table]
public sealed partial class CSVOnGoingStory
{
    public sealed partial class Item
    {
        public int id;
        public string sTitle;
        public string sContent;
    }
}
