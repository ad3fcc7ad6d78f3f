namespace Shared;

/// <summary>Levels of the bandit hunt.</summary>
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
