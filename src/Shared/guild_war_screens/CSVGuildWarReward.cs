namespace Shared;

/// <summary>Contribution won in the guild war.</summary>
[Table]
public sealed partial class CSVGuildWarReward
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>5 rewards fights against tired opponents.</summary>
        public int nLevelType;
        /// <summary>Layers of fatigue.</summary>
        public int nRanking;
        /// <summary>Contribution added.</summary>
        public int nStoneReward;
    }
}
