namespace Shared;

/// <summary>Chances of its multipliers.</summary>
[Table]
public sealed partial class CSVActivityRichCardProbability
{
    public sealed partial class Item
    {
        public int id;
        public int nMultiplier;
        /// <summary>Percent.</summary>
        public float fPercent;
    }
}
