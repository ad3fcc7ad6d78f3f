namespace Shared;

/// <summary>Rewards along the day's line of points.</summary>
[Table]
public sealed partial class CSVActiveTaskDailyReward
{
    public sealed partial class Item
    {
        public int id;
        public int nUnlockValue;
        public string strNormalReward;
        public int nSpecialReward1;
        public int nSpecialReward2;
        public int nSpecialReward3;
    }
}
