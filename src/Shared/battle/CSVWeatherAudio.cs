namespace Shared;

[Table]
public sealed partial class CSVWeatherAudio
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nLevel;
        public string strAudio;
    }
}
