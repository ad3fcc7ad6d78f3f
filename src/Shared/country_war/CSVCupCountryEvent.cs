namespace Shared;

/// <summary>Events of the day that draw the war to certain cities.</summary>
[Table]
public sealed partial class CSVCupCountryEvent
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Hour and minute.</summary>
        [Last(1)] public int[] nStartTime;
        /// <summary>Minutes.</summary>
        public int nDurationTime;
        /// <summary>1 doubles merit.</summary>
        public int nEventType;
        public int nAffectedCityCount;
        /// <summary>Amount in each of the reward slots.</summary>
        [Last(3)] public int[] arrRewards;
        public string strTitle;
        /// <summary>Filled with the names of the cities.</summary>
        public string strMessage;
    }
}
