namespace Shared;

[Table]
public sealed partial class CSVActiveTaskDailyRewardBag
{
    public sealed partial class Item
    {
        public int id;
        public int nRewardBag;
        public string strReward;
        public int nSpecialReward;
        public float fChance;
    }
}
