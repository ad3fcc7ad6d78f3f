namespace Shared;

[Table]
public sealed partial class CSVCardJuexingLevel
{
    public sealed partial class Item
    {
        public int id;
        public int needLight;
        public int nNeedExp;
        public int nQuality;
    }
}
