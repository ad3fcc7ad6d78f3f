namespace Shared;

/// <summary>Contribution won in the guild war.</summary>
[Table]
public sealed partial class CSVGuildWarReward
{
    /// <summary>The contribution added for fighting an opponent with that many layers of fatigue.</summary>
    public int ExtraFor(int fatigue) =>
        m_kItems.Values.FirstOrDefault(row => row.nLevelType == 5 && row.nRanking == fatigue && row.nStoneReward != 0)
            ?.nStoneReward ?? 0;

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
