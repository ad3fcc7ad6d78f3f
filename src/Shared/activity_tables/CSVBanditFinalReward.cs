namespace Shared;

/// <summary>Last rewards of the bandit hunt.</summary>
[Table]
public sealed partial class CSVBanditFinalReward
{
    public sealed partial class Item
    {
        public int id;
        public int nIndex;
        public int nTime;
        public int nEntry;
        public int nDropNum;
    }
}
