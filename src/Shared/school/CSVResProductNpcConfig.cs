namespace Shared;

/// <summary>Estates of no player, which can be plundered.</summary>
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
