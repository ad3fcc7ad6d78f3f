namespace Shared;

/// <summary>Factor on rewards by the power of both guilds.</summary>
[Table]
public sealed partial class CSVGuildWarRewardCoef
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Power of both guilds together.</summary>
        public int nFighting;
        /// <summary>In ten-thousandths.</summary>
        public int nCoef;
    }
}
