namespace Shared;

/// <summary>The guild levels.</summary>
[Table]
public sealed partial class CSVGuildLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nLevel;
        /// <summary>Most members.</summary>
        public int nMemCount;
        /// <summary>Experience to the next level; 0 at the top.</summary>
        public int nExp;
        /// <summary>Highest tech.</summary>
        public int nTechLevel;
    }
}
