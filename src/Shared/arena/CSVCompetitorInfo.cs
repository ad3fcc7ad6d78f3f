namespace Shared;

/// <summary>Times of each qualifier season, as players read them.</summary>
[Table]
public sealed partial class CSVCompetitorInfo
{
    public sealed partial class Item
    {
        public int id;
        public string strPrimaryTime;
        public string strAdvancedTime;
        public string strStartTime;
        public string strEndTime;
    }
}
