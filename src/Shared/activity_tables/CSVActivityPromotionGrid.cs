namespace Shared;

/// <summary>The squares of the promotion board.</summary>
[Table]
public sealed partial class CSVActivityPromotionGrid
{
    public sealed partial class Item
    {
        public int id;
        public int nTriggerType;
        [Last(19)] public int[] arrEventID;
        /// <summary>Chance of each.</summary>
        [Last(19)] public int[] arrEventWeight;
        public string sQualityBgPath;
        public string sIconPath;
        public int nEventLevel;
    }
}
