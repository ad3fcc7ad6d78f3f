namespace Shared;

/// <summary>The music of each city map. Row 1 plays where no row fits.</summary>
[Table]
public sealed partial class CSVCityBGM
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>City map, or 10000 for the world boss.</summary>
        public int nSceneId;
        public string AudioPath;
        public float fVolume;
    }
}
