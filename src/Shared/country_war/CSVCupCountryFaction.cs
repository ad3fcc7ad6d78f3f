namespace Shared;

/// <summary>The four countries and, as 99, the robbers.</summary>
[Table]
public sealed partial class CSVCupCountryFaction
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        /// <summary>Red, green, blue and alpha, 0 to 255.</summary>
        [Last(3)] public int[] nColor;
        /// <summary>The same for text.</summary>
        [Last(3)] public int[] nTextColor;
    }
}
