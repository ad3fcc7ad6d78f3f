namespace Shared;

/// <summary>The enemies of the levels, and warriors that skills summon.</summary>
[Table]
public sealed partial class CSVLevelWarriors
{
    public sealed partial class Item
    {
        /// <summary>Above 10000; lower ids are cards.</summary>
        public int id;
        /// <summary>0 spearmen, 1 archers, 2 cavalry; others are special arms.</summary>
        public int nType;
        public int nStyle;
        public string strTypeName;
        public string strName;
        public int nCountry;
        public int nQuality;
        public int nCardLevel;
        public int nLevel;
        public float fForce;
        public float fIntelligence;
        public float fTroops;
        public float fMoral;
        public int nSkill;
        public int nPassiveSkill1;
        public int nPassiveSkill2;
        public int nPassiveSkill3;
        public string strPassiveSkills;
        public int nSoldireTechLevel;
        public int nSpecializationID;
        /// <summary>Passive skills with values, as smelting gives them: "skill value|skill value".</summary>
        public string strSmeltAttr;
        public int nGender;
        public int nLifeRound;
        /// <summary>Not 0 marks a boss.</summary>
        public int nBoss;
        /// <summary>Troop id, as a general has one.</summary>
        public int nTroopId;
        public float fPosX;
        public float fPosY;
        public int nZhanfa;
        public string strAtlas;
        public string strSprite;
        public string strCard;
        public string strSkillVoice;
        public string strDeathVoice;
    }
}
