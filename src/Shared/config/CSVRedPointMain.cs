namespace Shared;

/// <summary>The places that show red dots.</summary>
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
