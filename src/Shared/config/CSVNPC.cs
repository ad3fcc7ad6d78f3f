namespace Shared;

/// <summary>The people of the cities.</summary>
[Table]
public sealed partial class CSVNPC
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>2 leads to a campaign level, 3 gift box, 4 activity, 5 only stands there; others talk.</summary>
        public int iType;
        public int iMapID;
        /// <summary>Where the player walks to, like fY and fZ.</summary>
        public float fX;
        public float fY;
        public float fZ;
        public string strName;
        public string strTexture;
        [Column("str2dAnimation ")] public string str2dAnimation;
        /// <summary>System that the person stands for; 0 always open, -1 nothing to talk about.</summary>
        public int nFunction;
        public int nActivityID;
        /// <summary>Empty for no body; with a leading ! the map already holds it under that name.</summary>
        public string strPrefab;
        [Last(2)] public float[] Position;
        [Last(2)] public float[] Rotation;
        /// <summary>The id handed to the body's talk component.</summary>
        public int Npcid;
    }
}
