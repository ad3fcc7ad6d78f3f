namespace Shared;

/// <summary>Levels of the bandit hunt.</summary>
[Table]
public sealed partial class CSVBanditLevel
{
    /// <summary>Camps of each theme.</summary>
    public const int Camps = 4;

    public sealed partial class Item
    {
        /// <summary>Only the last has a ranking.</summary>
        public bool IsLast => nIndex == Camps;

        /// <summary>In the list of a player's stars.</summary>
        public int Place => ((nTheme - 1) * Camps) + nIndex - 1;

        public int id;
        public int nTheme;
        public int nIndex;
        public int nLevel;
        public int nRewardMail;
        public int nZhanli;
    }
}
