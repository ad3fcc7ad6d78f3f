namespace Shared;

/// <summary>What spirits add, by attribute and level.</summary>
[Table]
public sealed partial class CSVMagicWeaponSpiritAttr
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Attribute of the spirit.</summary>
        public int nType;
        /// <summary>0 for a talent.</summary>
        public int nLevel;
        /// <summary>Force added.</summary>
        public int WuLi;
        public int ZhiLi;
        public int BingLi;
        /// <summary>Factor on the weapon's own force.</summary>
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
