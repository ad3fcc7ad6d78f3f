namespace Shared;

[Table]
public sealed partial class CSVLevelWarriors
{
    public sealed partial class Item
    {
        public int id;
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
        public string strSmeltAttr;
        public int nGender;
        public int nLifeRound;
        public int nBoss;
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
