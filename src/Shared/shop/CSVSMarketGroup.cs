namespace Shared;

/// <summary>Groups of markets: a group is open while any of its markets is.</summary>
[Table]
public sealed partial class CSVSMarketGroup
{
    public sealed partial class Item
    {
        public int id;
        public string strRefreshTime;
        public int nSingleDurtion;
        [Last(19)] public int[] arrMarketList;
        public string strDesc;
    }
}
