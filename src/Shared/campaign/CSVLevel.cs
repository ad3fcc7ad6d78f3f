namespace Shared;

[Table]
public sealed partial class CSVLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public string strChapterID;
        public string strChaperName;
        public string strSectionName;
        public int nSectionID;
        public int nTaskGroupID;
        public int isCity;
        public int nVictoryCondition;
        public int nMap;
        public int nDropBagID;
        public int nDropMaxCount;
        public int nDropWeapon1;
        public int nDropWeapon2;
        public int nDropWeapon3;
        public int nDropWeapon4;
        public int nStrategy;
        public int nWarrior0;
        public int nWarrior1;
        public int nWarrior2;
        public int nWarrior3;
        public int nWarrior4;
        public int nJiangHunId;
        public int nJiangHunWarrior;
        public int nTroopRuneSkill;
        public int nSkillPriority1;
        public int nSkillPriority2;
        public int nSkillPriority3;
        public int nSkillPriority4;
        public int nSkillPriority5;
        public int nIconDummyIndex;
        public int nLinkType;
        public string strDesc;
        public int nNeedMilitaryOrder;
        public int nNeedZhanli;
        public int nNeedLevel;
        public int nStandardZhanli;
        public int nCardLotteryType;
        public int nExtraType;
        public int nExtraNum;
        public float fItemPro;
        public int nItemNum;
        public int nBrother1;
        public int nBrother2;
        public int nJoinRound;
    }
}
