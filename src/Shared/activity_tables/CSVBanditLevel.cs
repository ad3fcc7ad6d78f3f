namespace Shared;

[Table]
public sealed partial class CSVBanditLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nTheme;
        public int nIndex;
        public int nLevel;
        public int nRewardMail;
        public int nZhanli;
    }
}
