namespace Shared;

/// <summary>Settings of the Rune Road by region; the second mode stands 100 higher.</summary>
[Table]
public sealed partial class CSVRuneLevelConfig
{
    public sealed partial class Item
    {
        public int id;
        public int nMasterId;
        public int nMasterServerTestId;
        public string sStartTime;
        public int nInterval;
        /// <summary>How far below the best level a repeat ends.</summary>
        public int nOffset;
        public int nMaxResetCount;
        /// <summary>Price of each reset.</summary>
        [Last(9)] public int[] arrResetPrice;
        /// <summary>Defeats allowed.</summary>
        public int nFailCount;
        public int nDirectlyPassRefreshInterval;
        /// <summary>Levels that can be passed without a fight.</summary>
        public int nDirectlyPassCount;
        /// <summary>Levels that earn a medal.</summary>
        public string sMedalLevel;
        public string sMedalReward;
    }
}
