namespace Shared;

[Table]
public sealed partial class CSVCard
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nIndex;
        public int nOnlyAvatar;
        public int nDecomposeType;
        public int nUncommon;
        public int nRare;
        public int nCountry;
        public int nQuality;
        public int nSubQuality;
        public int nDecIndex;
        public int nMiliType;
        public int nStyle;
        public int nType;
        [Last(5)] public int[] arrWeaponType;
        public int nGender;
        public int nSkill;
        public int nNormalSkill;
        public int nRealSkill;
        public int nGhostSkill;
        public int nGodSkill;
        public int nPassiveSkill1;
        public int nPassiveSkill2;
        public int nPassiveSkill3;
        public int nFriendNormalSkill;
        public int nFriendRealSkill;
        public int nFriendGhostSkill;
        public int nFriendGodSkill;
        public int fForce;
        public int fIntelligence;
        public int fTroops;
        public int nSpecializationID;
        [Last(4)] public int[] arrTroopID;
        public string strCoopName1;
        public int nCoopID1;
        public double fCoopBonus1;
        public string strCoopName2;
        public int nCoopID2;
        public double fCoopBonus2;
        public string strCoopName3;
        public int nCoopID3;
        public double fCoopBonus3;
        public string strCoopName4;
        public int nCoopID4;
        public double fCoopBonus4;
        public string strCoopName5;
        public int nCoopID5;
        public double fCoopBonus5;
        public string strCoopName6;
        public int nCoopID6;
        public double fCoopBonus6;
        public int nParentID;
        public int nMaterialID;
        public int nAdvResAmt;
        public int nParentLimStage;
        public int nParentLimLevel;
        public string strAtlas;
        public string strSprite;
        public string strPortrait;
        public string strCard;
        public int nEffect;
        public string strSkillVoice;
        public string strDeathVoice;
        public string strRageVoice;
        public string strDesc;
    }
}
