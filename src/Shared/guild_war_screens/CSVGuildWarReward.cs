namespace Shared;

[Table]
public sealed partial class CSVGuildWarReward
{
    public sealed partial class Item
    {
        public int id;
        public int nLevelType;
        public int nRanking;
        public int nStoneReward;
    }
}
