namespace Shared;

/// <summary>The kungfu levels, by the wins of a run, and their chests.</summary>
[Table]
public sealed partial class CSVKungfuChest
{
    public sealed partial class Item
    {
        public int id;
        public int iTitle;
        public string strTitle;
        public int iRewardMail;
        public string strBoxIcon;
        public string strBoxIconTop;
        public string strBoxIconBottom;
    }
}
