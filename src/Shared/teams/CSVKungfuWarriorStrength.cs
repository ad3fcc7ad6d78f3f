namespace Shared;

/// <summary>How strong kungfu generals are, by quality.</summary>
[Table]
public sealed partial class CSVKungfuWarriorStrength
{
    public sealed partial class Item
    {
        public int id;
        public int iQuality;
        public int iLevel;
        public int iAdvance;
        /// <summary>Soldier level.</summary>
        public int iTech;
        /// <summary>Level of all four stones.</summary>
        public int iStone;
    }
}
