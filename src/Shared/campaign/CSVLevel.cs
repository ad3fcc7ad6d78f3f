namespace Shared;

/// <summary>The campaign levels and all other fights against prepared enemies.</summary>
[Table]
public sealed partial class CSVLevel
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Kind of campaign: 0 and 1 normal, 2 holiday, 5 world boss, 9 and 10 master.</summary>
        public int nType;
        /// <summary>Label of the chapter, taken from its first level.</summary>
        public string strChapterID;
        public string strChaperName;
        public string strSectionName;
        /// <summary>Position within its kind, counted on across chapters.</summary>
        public int nSectionID;
        public int nTaskGroupID;
        /// <summary>1 is a city, drawn larger.</summary>
        public int isCity;
        public int nVictoryCondition;
        /// <summary>Number of the chapter; hell begins at 150, holidays at 250.</summary>
        public int nMap;
        public int nDropBagID;
        /// <summary>Weapons that one fight can drop; that much room is needed.</summary>
        public int nDropMaxCount;
        public int nDropWeapon1;
        public int nDropWeapon2;
        public int nDropWeapon3;
        public int nDropWeapon4;
        /// <summary>Places and tactics of the enemies.</summary>
        public int nStrategy;
        public int nWarrior0;
        public int nWarrior1;
        public int nWarrior2;
        public int nWarrior3;
        public int nWarrior4;
        /// <summary>Passive skill that wakes when the enemies' soul gauge is first full.</summary>
        public int nJiangHunId;
        /// <summary>The one of the warriors who lends them his soul; 0 for no gauge.</summary>
        public int nJiangHunWarrior;
        /// <summary>Passive skill of all the warriors.</summary>
        public int nTroopRuneSkill;
        public int nSkillPriority1;
        public int nSkillPriority2;
        public int nSkillPriority3;
        public int nSkillPriority4;
        public int nSkillPriority5;
        /// <summary>Place on the chapter map, 0 to 20, three rows of seven.</summary>
        public int nIconDummyIndex;
        /// <summary>Lines to the neighbours, as bits: 1 up, 2 down, 4 left, 8 right.</summary>
        public int nLinkType;
        public string strDesc;
        /// <summary>Orders that a fight costs.</summary>
        public int nNeedMilitaryOrder;
        public int nNeedZhanli;
        public int nNeedLevel;
        public int nStandardZhanli;
        /// <summary>Draw after a victory.</summary>
        public int nCardLotteryType;
        /// <summary>Fixed extra reward, nExtraNum of it.</summary>
        public int nExtraType;
        public int nExtraNum;
        public float fItemPro;
        /// <summary>Trial tokens won.</summary>
        public int nItemNum;
        /// <summary>Levels whose warriors fight beside this one's.</summary>
        public int nBrother1;
        public int nBrother2;
        /// <summary>Round in which the warriors arrive.</summary>
        public int nJoinRound;
    }
}
