namespace Shared;

/// <summary>Server names of all regions.</summary>
[Table]
public sealed partial class CSVTopTeamServerList
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
    }
}
