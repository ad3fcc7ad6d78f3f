namespace Shared;

/// <summary>Points that each arena event earns.</summary>
[Table]
public sealed partial class CSVArenaPoint
{
    public sealed partial class Item
    {
        public int id;
        public int nWinGain;
        public int nFailGain;
        public int nRefreshGain;
        public int nBuyChanceGain;
        public int nStrongGain;
        public int nRevengeGain;
        public int nSpecialGain;
    }
}
