namespace Shared;

/// <summary>War equipment that stands in a level.</summary>
[Table]
public sealed partial class CSVLevelEquipmentInfo
{
    public sealed partial class Item
    {
        public int id;
        public int nLevelID;
        public int nEquipmentEffectID;
        public float fPosX;
        public float fPosY;
        public string strDes;
    }
}
