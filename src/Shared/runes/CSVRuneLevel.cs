namespace Shared;

/// <summary>The levels of the Rune Road.</summary>
[Table]
public sealed partial class CSVRuneLevel
{
    public sealed partial class Item
    {
        /// <summary>The mode times 1000, then the level.</summary>
        public int id;
        /// <summary>0 hundred, 1 fierce, else nine fords.</summary>
        public int nType;
        public int nZhanli;
        public int nStandardZhanli;
        public int nCSVLevelId;
        [Last(2)] public int[] nRuneDropId;
        [Last(2)] public int[] nRuneDropCount;
        /// <summary>Drop bags of the first clear.</summary>
        [Last(1)] public int[] nReward;
        public int nShowCSVId;
        public float fRate;
        /// <summary>Power needed.</summary>
        public int nZhanliLimit;
    }
}
