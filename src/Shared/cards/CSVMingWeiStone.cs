namespace Shared;

/// <summary>Stones that feed a destiny.</summary>
[Table]
public sealed partial class CSVMingWeiStone
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nSubType;
        public int nExp;
    }
}
