namespace Shared;

/// <summary>The same rewards as the reward window lists them.</summary>
[Table]
public sealed partial class CSVArenaSeasonRewardClient
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public string strTitleName;
        public string strReward1;
        public string strReward2;
        public string strReward3;
        public string strReward4;
        public string strReward5;
    }
}
