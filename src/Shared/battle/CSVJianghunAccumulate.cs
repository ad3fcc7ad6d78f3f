namespace Shared;

[Table]
public sealed partial class CSVJianghunAccumulate
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nNormalize;
        public int nValue;
    }
}
