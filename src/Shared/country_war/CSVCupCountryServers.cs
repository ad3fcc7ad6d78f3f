namespace Shared;

/// <summary>Which servers fight each other in a season, and for whom.</summary>
[Table]
public sealed partial class CSVCupCountryServers
{
    /// <summary>The servers of a season by their id.</summary>
    public Dictionary<int, Item> OfSeason(int season) =>
        m_kItems.Values.Where(row => row.nSeasonID == season).DistinctBy(row => row.nServerID).ToDictionary(row => row.nServerID);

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
