namespace Shared;

/// <summary>The talents of defied fate: a chain for each card.</summary>
[Table]
public sealed partial class CSVRebelFate
{
    public sealed partial class Item
    {
        public int id;
        public int nCardID;
        /// <summary>Place in the card's chain, from 1.</summary>
        public int nTalentID;
        public int nIconUIIndex;
        public string strTalentLimit;
        public int nUnlockVerLv;
        public int nLinkType;
        /// <summary>Price of a level.</summary>
        public string strUpgradeRes;
        public int nMaxSkillLv;
        /// <summary>Passive skill of each level.</summary>
        public string strPassiveSkill;
        /// <summary>Skill of each level; the last is the fate skill.</summary>
        public string strSkill;
        public string strBreakLevel;
        public string strFX;
        /// <summary>The same for a card of quality 6.</summary>
        public string strFxStarShining;
        /// <summary>Force, intelligence and troops gained with each level.</summary>
        public int nIncreaseWu;
        public int nIncreaseZhi;
        public int nIncreaseBing;
        public string strName;
        public string strDesc;
        public string strIconPath;
        /// <summary>Outline of the fate skill.</summary>
        public string strOutLine;
        public string strOutLineStarShining;
        public string strSpIcon;
        public string skillInfo;
        public string videoPath;
        public string bgPath;
        public string coverPath;
    }
}
