namespace Shared;

/// <summary>Honour of the cross-server war.</summary>
[Table]
public sealed partial class CSVGlobalWarReward
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>5 rewards fights against tired opponents.</summary>
        public int nLevelType;
        /// <summary>Layers of fatigue.</summary>
        public int nRanking;
        /// <summary>Honour added.</summary>
        public int nStoneReward;
    }
}
