namespace Shared;

[Table]
public sealed partial class CSVActiveTaskAccess
{
    public sealed partial class Item
    {
        public int id;
        public int nOpen;
        [Last(1)] public int[] nRefreshTime;
        public int nServerid;
    }
}
