namespace Shared;

/// <summary>Who counts as a returning player.</summary>
[Table]
public sealed partial class CSVPlayerReturnConf
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Days away.</summary>
        public int nAFKDays;
        public int nMaxZhanli;
        public int nDurationDays;
        public int nTaskPassShopId;
    }
}
