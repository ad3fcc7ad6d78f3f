namespace Shared;

/// <summary>Arena rewards at the season's end.</summary>
[Table]
public sealed partial class CSVArenaSeasonReward
{
    public sealed partial class Item
    {
        public int id;
        public int nLevelType;
        public int nLevelParam;
        public string strNormalReward;
        public string strStoneReward;
    }
}
