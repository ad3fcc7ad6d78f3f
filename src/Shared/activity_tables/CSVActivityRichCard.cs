namespace Shared;

[Table]
public sealed partial class CSVActivityRichCard
{
    public sealed partial class Item
    {
        public int id;
        public int nStart;
        public int nEnd;
        public float fExtra;
    }
}
