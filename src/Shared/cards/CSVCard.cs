namespace Shared;

/// <summary>The generals, their material cards and the forms they star up to.</summary>
[Table]
public sealed partial class CSVCard
{
    public sealed partial class Item
    {
        /// <summary>The general's skill after that many advances.</summary>
        public int SkillAt(
            int advances) => advances switch { 1 => nRealSkill, 2 => nGhostSkill, 3 => nGodSkill, _ => nNormalSkill };

        /// <summary>What he lends to a friend after that many advances.</summary>
        public int FriendSkillAt(int advances) =>
            advances switch { 1 => nFriendRealSkill, 2 => nFriendGhostSkill, 3 => nFriendGodSkill, _ => nFriendNormalSkill };

        /// <summary>Below 10000.</summary>
        public int id;
        public string strName;
        /// <summary>Place of the bit in the player's collection; 0 stays out of it.</summary>
        public int nIndex;
        /// <summary>Not 0: exists only as a portrait.</summary>
        public int nOnlyAvatar;
        public int nDecomposeType;
        /// <summary>2 and 3 mark material cards.</summary>
        public int nUncommon;
        public int nRare;
        /// <summary>1 to 4.</summary>
        public int nCountry;
        /// <summary>1 white to 6 shining star.</summary>
        public int nQuality;
        /// <summary>Series within the two highest qualities, 1 to 4.</summary>
        public int nSubQuality;
        /// <summary>What taking the card apart always gives.</summary>
        public int nDecIndex;
        /// <summary>0 spearmen, 1 archers, 2 cavalry.</summary>
        public int nMiliType;
        public int nStyle;
        /// <summary>1 general, 3 resource card.</summary>
        public int nType;
        /// <summary>Weapon types the general can bear.</summary>
        [Last(5)] public int[] arrWeaponType;
        /// <summary>1 man, 2 woman.</summary>
        public int nGender;
        /// <summary>The general's own skill, by which fate checks a cast.</summary>
        public int nSkill;
        /// <summary>Skill before the first advance; the next three belong to the advances.</summary>
        public int nNormalSkill;
        public int nRealSkill;
        public int nGhostSkill;
        public int nGodSkill;
        public int nPassiveSkill1;
        public int nPassiveSkill2;
        public int nPassiveSkill3;
        /// <summary>Skill that the card lends to a friend, again by advance.</summary>
        public int nFriendNormalSkill;
        public int nFriendRealSkill;
        public int nFriendGhostSkill;
        public int nFriendGodSkill;
        public int fForce;
        public int fIntelligence;
        public int fTroops;
        public int nSpecializationID;
        /// <summary>The first is the general's own troop id, by which partners name him.</summary>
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
        /// <summary>Card that stars up into this one.</summary>
        public int nParentID;
        /// <summary>Card that the star-up eats.</summary>
        public int nMaterialID;
        /// <summary>Fragments that the star-up takes.</summary>
        public int nAdvResAmt;
        /// <summary>Advance that the parent needs.</summary>
        public int nParentLimStage;
        /// <summary>Level that the parent needs.</summary>
        public int nParentLimLevel;
        public string strAtlas;
        /// <summary>Small head.</summary>
        public string strSprite;
        /// <summary>Bust of the skill cast.</summary>
        public string strPortrait;
        /// <summary>Full picture.</summary>
        public string strCard;
        /// <summary>0 the card's own effect, 1 and 2 waves over the picture.</summary>
        public int nEffect;
        public string strSkillVoice;
        public string strDeathVoice;
        public string strRageVoice;
        public string strDesc;
    }
}
