namespace Shared;

[Table]
public sealed partial class CSVGlobalBossCity
{
    public sealed partial class Item
    {
        public int id;
        public string strCityName;
        public int nCityType;
        public double dCityHP;
        public int nLimitTime;
        [Last(5)] public int[] nPassiveSkillType;
        [Last(5)] public int[] nPassiveSkillValue;
        public string sUnlockCity;
        [Last(1)] public float[] fPosition;
        public int nCamp;
        public string strName;
        public string strPicture;
        public int nCost;
        public int nFirstCity;
        public string sCityBuffDesc;
        public string sCityBorder;
        public string sCityBlood;
        public float nCityNameOffset;
        public float nCitySmallBgOffset;
        public float nCitySmallBgScale;
        public float nCityFlagOffset;
        public int nLevel;
    }
}
