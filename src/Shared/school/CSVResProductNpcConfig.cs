namespace Shared;

[Table]
public sealed partial class CSVResProductNpcConfig
{
    public sealed partial class Item
    {
        public int id;
        public int nLevelId;
        public float nFactor;
    }
}
