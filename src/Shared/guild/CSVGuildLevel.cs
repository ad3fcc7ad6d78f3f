namespace Shared;

[Table]
public sealed partial class CSVGuildLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nLevel;
        public int nMemCount;
        public int nExp;
        public int nTechLevel;
    }
}
