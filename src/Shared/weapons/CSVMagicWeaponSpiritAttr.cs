namespace Shared;

/// <summary>What spirits add, by attribute and level.</summary>
[Table]
public sealed partial class CSVMagicWeaponSpiritAttr
{
    /// <summary>What an attribute adds at a level; levels without a row take the attribute's last one.</summary>
    public Item? Find(int attribute, int level)
    {
        var levels = m_kItems.Values.Where(row => row.nType == attribute);
        return levels.FirstOrDefault(row => row.nLevel == level) ?? levels.LastOrDefault();
    }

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
