namespace Shared;

/// <summary>The trials: fifteen levels each, every fifth with a boss.</summary>
[Table]
public sealed partial class CSVChallenge
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Name of the token earned there.</summary>
        public string strItemName;
        public int nLevelIndex1;
        public int nLevelIndex2;
        public int nLevelIndex3;
        public int nLevelIndex4;
        public int nLevelIndex5;
        public int nLevelIndex6;
        public int nLevelIndex7;
        public int nLevelIndex8;
        public int nLevelIndex9;
        public int nLevelIndex10;
        public int nLevelIndex11;
        public int nLevelIndex12;
        public int nLevelIndex13;
        public int nLevelIndex14;
        public int nLevelIndex15;
    }
}
