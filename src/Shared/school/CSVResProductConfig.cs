namespace Shared;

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
        public int nDefenceSuccessRewardCount;
        public int nFreeRefreshCount;
        public int nRefreshCharge;
        public int EliteInitProb;
        public int EliteDeltaProb;
    }
}
