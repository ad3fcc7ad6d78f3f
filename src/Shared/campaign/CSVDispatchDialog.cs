namespace Shared;

[Table]
public sealed partial class CSVDispatchDialog
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public string strContent;
    }
}
