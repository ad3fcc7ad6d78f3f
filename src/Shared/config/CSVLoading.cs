namespace Shared;

[Table]
public sealed partial class CSVLoading
{
    public sealed partial class Item
    {
        public int id;
        public string strDesc;
    }
}
