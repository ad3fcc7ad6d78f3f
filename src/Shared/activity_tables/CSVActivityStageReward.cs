namespace Shared;

[Table]
public sealed partial class CSVActivityStageReward
{
    public sealed partial class Item
    {
        public int id;
        public int nGroupID;
        public int nScore;
        [Last(2)] public int[] arrReward;
    }
}
