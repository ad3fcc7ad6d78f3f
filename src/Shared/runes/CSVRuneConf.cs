namespace Shared;

/// <summary>Prices of working on runes, lists by quality. Row 1 counts.</summary>
[Table]
public sealed partial class CSVRuneConf
{
    public sealed partial class Item
    {
        public int id;
        public string strRefineCost;
        public int nCriticalRate;
        public int nRefineEnsure;
        public string strEnchantCost;
        public string strSmritiStoneCost;
        public string strSmritiQuanCost;
        public int nDiffSuccRate;
        public int nDiffSmritiEnsure;
    }
}
