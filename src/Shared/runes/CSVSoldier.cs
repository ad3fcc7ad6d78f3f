namespace Shared;

[Table]
public sealed partial class CSVSoldier
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public string strImgName;
        public int nTech1ID;
        public int nTech2ID;
        public int nTech3ID;
        public int nTech4ID;
        public int nNeedStar;
        public string strDesc;
        public int nSpAtkType;
        public float fSpAtkBonus;
        public int nSpAtkRadiusType;
        public float fSpAtkRadiusBonus;
        public float fWuliBonus;
        public float fZhiliBonus;
        public float fBingliBonus;
        public int nUnlockOperation;
    }
}
