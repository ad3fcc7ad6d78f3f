namespace Shared;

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
        public int nOffset;
        public int nMaxResetCount;
        [Last(9)] public int[] arrResetPrice;
        public int nFailCount;
        public int nDirectlyPassRefreshInterval;
        public int nDirectlyPassCount;
        public string sMedalLevel;
        public string sMedalReward;
    }
}
