namespace Shared;

[Table]
public sealed partial class CSVRedPointMain
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public string strParam;
        public int nWeight;
    }
}
