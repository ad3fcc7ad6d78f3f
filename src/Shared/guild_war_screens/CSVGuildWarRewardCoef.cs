namespace Shared;

/// <summary>Factor on rewards by the power of both guilds.</summary>
[Table]
public sealed partial class CSVGuildWarRewardCoef
{
    /// <summary>The factor for two guilds of this power together, in ten-thousandths; 0 for none.</summary>
    public int CoefficientOf(long power) => m_kItems.Values.LastOrDefault(row => row.nFighting <= power)?.nCoef ?? 0;

    public sealed partial class Item
    {
        public int id;
        /// <summary>Power of both guilds together.</summary>
        public int nFighting;
        /// <summary>In ten-thousandths.</summary>
        public int nCoef;
    }
}
