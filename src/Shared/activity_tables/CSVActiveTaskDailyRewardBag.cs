namespace Shared;

/// <summary>Bags behind daily rewards.</summary>
[Table]
public sealed partial class CSVActiveTaskDailyRewardBag
{
    public sealed partial class Item
    {
        public int id;
        public int nRewardBag;
        public string strReward;
        public int nSpecialReward;
        /// <summary>Weight within the bag.</summary>
        public float fChance;
    }
}
