namespace Shared;

[Table]
public sealed partial class CSVCupCountryEvent
{
    public sealed partial class Item
    {
        public int id;
        [Last(1)] public int[] nStartTime;
        public int nDurationTime;
        public int nEventType;
        public int nAffectedCityCount;
        [Last(3)] public int[] arrRewards;
        public string strTitle;
        public string strMessage;
    }
}
