namespace Shared;

[Table]
public sealed partial class CSVFirstCard
{
    public sealed partial class Item
    {
        public int id;
        public int nCardID;
        public string strCardName;
        public string strCardDesc;
    }
}
