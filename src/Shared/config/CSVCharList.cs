namespace Shared;

/// <summary>The bodies in which players walk the city, by avatar id.</summary>
[Table]
public sealed partial class CSVCharList
{
    public sealed partial class Item
    {
        public int id;
        public string strAvatarPrefab;
        public string strIconCharCreate;
        /// <summary>Portrait of the player when he speaks.</summary>
        public string strIconDialog;
    }
}
