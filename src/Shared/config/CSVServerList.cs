namespace Shared;

/// <summary>The servers and their cup groups.</summary>
[Table(Preloaded = false)]
public sealed partial class CSVServerList
{
    public sealed partial class Item
    {
        public int id;
        public int nServerIndex;
        public int nCupTeamGroupID;
        public string strName;
    }
}
