namespace Shared;

[Table]
public sealed partial class CSVCardJuexingQuality
{
    public sealed partial class Item
    {
        public int id;
        public int nAddExp;
        public float nDoubleRate;
    }
}
