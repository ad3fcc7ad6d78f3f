namespace Shared;

[Table]
public sealed partial class CSVPlayerReturnConf
{
    public sealed partial class Item
    {
        public int id;
        public int nAFKDays;
        public int nMaxZhanli;
        public int nDurationDays;
        public int nTaskPassShopId;
    }
}
