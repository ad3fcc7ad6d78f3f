namespace Shared;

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
        public int nSuitID;
        public int nIndex;
        [Last(9)] public int[] nNeedExp;
        [Last(10)] public int[] nReturn;
        public int nExp;
        public int nWarriorType;
        public int nSuitType;
        public int nEnableCondition;
        public int nSkillBase;
        [Last(4)] public int[] arrSkillAdvance;
        public int nShowFx;
        public string strColorIcon;
    }
}
