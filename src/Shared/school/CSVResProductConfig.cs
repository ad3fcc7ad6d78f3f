namespace Shared;

/// <summary>Settings of the estates. Row 0 counts.</summary>
[Table]
public sealed partial class CSVResProductConfig
{
    public sealed partial class Item
    {
        public int id;
        public float fResProductParam1;
        public float fResProductParam2;
        public float fResProductParam3;
        public float fResProductBase;
        /// <summary>Rewards a day for successful defences.</summary>
        public int nDefenceSuccessRewardCount;
        public int nFreeRefreshCount;
        /// <summary>Diamonds for a refresh once the free ones are used.</summary>
        public int nRefreshCharge;
        public int EliteInitProb;
        public int EliteDeltaProb;
    }
}
