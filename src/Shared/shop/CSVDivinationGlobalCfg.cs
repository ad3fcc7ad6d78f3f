namespace Shared;

/// <summary>Settings of the oracle. Row 1 counts.</summary>
[Table]
public sealed partial class CSVDivinationGlobalCfg
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Free questions a day.</summary>
        public int nDailyFree;
        public string nGuideBook;
        public int nGuideFree;
    }
}
