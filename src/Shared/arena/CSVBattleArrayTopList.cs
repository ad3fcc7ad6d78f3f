namespace Shared;

/// <summary>Bonus of the first places in the battle array ranking.</summary>
[Table]
public sealed partial class CSVBattleArrayTopList
{
    public sealed partial class Item
    {
        /// <summary>The place.</summary>
        public int id;
        /// <summary>Added share of abilities, in hundredths of a percent.</summary>
        public int nAttr;
        public int nBingli;
        public int nPrestige;
        public string sTitle;
    }
}
