namespace Shared;

/// <summary>The stages of the oracle.</summary>
[Table]
public sealed partial class CSVDivination
{
    public sealed partial class Item
    {
        public int id;
        public string sTitle;
        [Last(2)] public int[] nLootId;
        [Last(2)] public int[] nCost;
        public float fAdvRate;
        public string sIcon;
        public bool bSpePopup;
    }
}
