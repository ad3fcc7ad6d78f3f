namespace Shared;

[Table]
public sealed partial class CSVNotice
{
    public sealed partial class Item
    {
        public int id;
        public string strNotice;
        [Last(4)] public int[] nArrCond;
        [Last(1)] public int[] nArrShowParam;
    }
}
