namespace Shared;

[Table]
public sealed partial class CSVCityBGM
{
    public sealed partial class Item
    {
        public int id;
        public int nSceneId;
        public string AudioPath;
        public float fVolume;
    }
}
