namespace Shared;

/// <summary>The awakening levels.</summary>
[Table]
public sealed partial class CSVCardJuexingLevel
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Card light needed.</summary>
        public int needLight;
        /// <summary>Experience in all.</summary>
        public int nNeedExp;
        /// <summary>Lowest card quality that can reach the level.</summary>
        public int nQuality;
    }
}
