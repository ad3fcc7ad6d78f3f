namespace Shared;

[Table]
public sealed partial class CSVCharList
{
    public sealed partial class Item
    {
        public int id;
        public string strAvatarPrefab;
        public string strIconCharCreate;
        public string strIconDialog;
    }
}
