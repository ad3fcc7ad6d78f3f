namespace Shared;

[Table]
public sealed partial class CSVRebelFate
{
    public sealed partial class Item
    {
        public int id;
        public int nCardID;
        public int nTalentID;
        public int nIconUIIndex;
        public string strTalentLimit;
        public int nUnlockVerLv;
        public int nLinkType;
        public string strUpgradeRes;
        public int nMaxSkillLv;
        public string strPassiveSkill;
        public string strSkill;
        public string strBreakLevel;
        public string strFX;
        public string strFxStarShining;
        public int nIncreaseWu;
        public int nIncreaseZhi;
        public int nIncreaseBing;
        public string strName;
        public string strDesc;
        public string strIconPath;
        public string strOutLine;
        public string strOutLineStarShining;
        public string strSpIcon;
        public string skillInfo;
        public string videoPath;
        public string bgPath;
        public string coverPath;
    }
}
