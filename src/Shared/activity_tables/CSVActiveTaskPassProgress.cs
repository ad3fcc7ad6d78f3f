namespace Shared;

/// <summary>The levels of a season pass.</summary>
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
        /// <summary>1 glows.</summary>
        public int nShowFx;
    }
}
