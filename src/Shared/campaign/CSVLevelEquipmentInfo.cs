namespace Shared;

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
