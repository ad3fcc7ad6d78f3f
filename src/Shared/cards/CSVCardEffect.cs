namespace Shared;

/// <summary>Colour of the level badge from a card level on.</summary>
[Table]
public sealed partial class CSVCardEffect
{
    public sealed partial class Item
    {
        /// <summary>Lowest card level of the colour.</summary>
        public int id;
        /// <summary>Red, green, blue and alpha, 0 to 1.</summary>
        [Last(3)] public float[] color;
    }
}
