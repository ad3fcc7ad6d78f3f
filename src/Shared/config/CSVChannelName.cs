namespace Shared;

[Table]
public sealed partial class CSVChannelName
{
    public sealed partial class Item
    {
        public int id;
        public string sName;
        public string sShareConfig;
    }
}
