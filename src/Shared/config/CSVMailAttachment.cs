namespace Shared;

[Table]
public sealed partial class CSVMailAttachment
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nGoodsType;
        public string sParam;
        public int nGoodsCount;
    }
}
