namespace Shared;

/// <summary>The spirits that live in weapons.</summary>
[Table]
public sealed partial class CSVMagicWeaponSpirit
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nStar;
        [Last(1)] public int[] nAttrLootID;
        public int nTalentAttrLootID;
        public string strSprite;
        public string strBorder;
        public string strBottomSprite;
        public string strBottomBorder;
        /// <summary>Skill of the full set.</summary>
        public int nSuitID;
        public int nIndex;
        [Last(9)] public int[] nNeedExp;
        [Last(10)] public int[] nReturn;
        public int nExp;
        public int nWarriorType;
        /// <summary>Spirits of one type form a set.</summary>
        public int nSuitType;
        public int nEnableCondition;
        /// <summary>Skill while the condition isn't met.</summary>
        public int nSkillBase;
        /// <summary>Skill by spirit-skill level.</summary>
        [Last(4)] public int[] arrSkillAdvance;
        /// <summary>1 glows.</summary>
        public int nShowFx;
        public string strColorIcon;
    }
}
