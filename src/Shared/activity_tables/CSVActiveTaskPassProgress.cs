namespace Shared;

[Table]
public sealed partial class CSVActiveTaskPassProgress
{
    public sealed partial class Item
    {
        public int id;
        public int nLevel;
        public int nPassId;
        public int nUnlockScore;
        public int nNormalReward;
        public int nSpecialReward;
        public int nShowFx;
    }
}
