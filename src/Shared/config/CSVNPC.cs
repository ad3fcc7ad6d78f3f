namespace Shared;

[Table]
public sealed partial class CSVNPC
{
    public sealed partial class Item
    {
        public int id;
        public int iType;
        public int iMapID;
        public float fX;
        public float fY;
        public float fZ;
        public string strName;
        public string strTexture;
        [Column("str2dAnimation ")] public string str2dAnimation;
        public int nFunction;
        public int nActivityID;
        public string strPrefab;
        [Last(2)] public float[] Position;
        [Last(2)] public float[] Rotation;
        public int Npcid;
    }
}
