namespace Shared;

[Table]
public sealed partial class CSVMagicWeaponSpiritAttr
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nLevel;
        public int WuLi;
        public int ZhiLi;
        public int BingLi;
        public float fWuli;
        public float fZhiLi;
        public float fBingLi;
        public int SkillID;
        public string sDesc;
        public int nConstType;
        public int nTalentType;
        public int nGrowType;
    }
}
