namespace Shared;

/// <summary>Which servers fight each other in a season, and for whom.</summary>
[Table]
public sealed partial class CSVCupCountryServers
{
    public sealed partial class Item
    {
        public int id;
        public int nSeasonID;
        public int nServerID;
        public string nServerName;
        public int nCupCountryGroupID;
        public int nFaction;
    }
}
