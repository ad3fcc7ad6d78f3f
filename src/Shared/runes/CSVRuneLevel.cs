namespace Shared;

[Table]
public sealed partial class CSVRuneLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nZhanli;
        public int nStandardZhanli;
        public int nCSVLevelId;
        [Last(2)] public int[] nRuneDropId;
        [Last(2)] public int[] nRuneDropCount;
        [Last(1)] public int[] nReward;
        public int nShowCSVId;
        public float fRate;
        public int nZhanliLimit;
    }
}
