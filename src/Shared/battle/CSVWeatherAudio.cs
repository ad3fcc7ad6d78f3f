namespace Shared;

/// <summary>Sound of each weather.</summary>
[Table]
public sealed partial class CSVWeatherAudio
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Kind of weather.</summary>
        public int nType;
        public int nLevel;
        public string strAudio;
    }
}
