namespace Shared;

/// <summary>The cities that must fall before the boss.</summary>
[Table]
public sealed partial class CSVGlobalBossCity
{
    public sealed partial class Item
    {
        public int id;
        public string strCityName;
        /// <summary>1 small, 2 a city, 4 an altar.</summary>
        public int nCityType;
        /// <summary>Hit points.</summary>
        public double dCityHP;
        public int nLimitTime;
        /// <summary>Kinds of passive skill that holding it gives, with nPassiveSkillValue.</summary>
        [Last(5)] public int[] nPassiveSkillType;
        [Last(5)] public int[] nPassiveSkillValue;
        /// <summary>Neighbours.</summary>
        public string sUnlockCity;
        [Last(1)] public float[] fPosition;
        /// <summary>1 to 4, 5 the boss.</summary>
        public int nCamp;
        public string strName;
        public string strPicture;
        /// <summary>Battle orders.</summary>
        public int nCost;
        public int nFirstCity;
        public string sCityBuffDesc;
        /// <summary>Sprite of the frame; with "blood" behind it the filling.</summary>
        public string sCityBorder;
        public string sCityBlood;
        public float nCityNameOffset;
        public float nCitySmallBgOffset;
        public float nCitySmallBgScale;
        public float nCityFlagOffset;
        public int nLevel;
    }
}
