namespace Shared;

/// <summary>Rewards for inviting friends from outside, by stage.</summary>
[Table]
public sealed partial class CSVOutsideAward
{
    public sealed partial class Item
    {
        public int id;
        public int nReward;
        public int resClass;
        public int resCount;
        public string strDesc;
    }
}
