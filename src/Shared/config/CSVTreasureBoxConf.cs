namespace Shared;

/// <summary>Treasure boxes among the player's goods.</summary>
[Table]
public sealed partial class CSVTreasureBoxConf
{
    public sealed partial class Item
    {
        public int id;
        public int nQuality;
        public int nTimeLimit;
        [Last(5)] public int[] arrOpenStartTime;
        [Last(5)] public int[] arrOpenEndTime;
        public string strReward1;
        public string strReward2;
        public string strReward3;
        public string strLootBag;
        public int nLootCount;
        public int nIndex;
        public int nMax;
        public string sShow;
        /// <summary>The player picks one of the rewards.</summary>
        public int nSelfSelect;
    }
}
