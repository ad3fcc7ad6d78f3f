namespace Shared;

/// <summary>What a star-up costs and where the new card begins, by the old card's quality, level and advance.</summary>
[Table]
public sealed partial class CSVCardAdvanceLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nQuality;
        public int nCardLevel;
        /// <summary>Advance of the old card.</summary>
        public int nStage;
        public int nFinalLevel;
        public int nFinalAdvLevel;
        public int nJade;
        public int nCardSoul;
    }
}
