namespace Shared;

[Table]
public sealed partial class CSVGuildWarRewardCoef
{
    public sealed partial class Item
    {
        public int id;
        public int nFighting;
        public int nCoef;
    }
}
