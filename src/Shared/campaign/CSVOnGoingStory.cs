namespace Shared;

/// <summary>The banner that announces a chapter of the story.</summary>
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
