namespace Shared;

[Table]
public sealed partial class CSVAccreditMap
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nFightingMin;
    }
}
