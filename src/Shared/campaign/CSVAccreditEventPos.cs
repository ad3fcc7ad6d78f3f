namespace Shared;

/// <summary>Where events stand on the dispatch maps.</summary>
[Table]
public sealed partial class CSVAccreditEventPos
{
    public sealed partial class Item
    {
        public int id;
        public int nMapID;
        public float fPosX;
        public float fPosY;
        public float fPosZ;
    }
}
