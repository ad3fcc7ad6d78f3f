namespace Shared;

[Table]
public sealed partial class CSVCardJuexingTalent
{
    public sealed partial class Item
    {
        public int id;
        public int nStyle;
        public int nJuexingLevel;
        public string nQiangSkillID;
        public string nGongSkillID;
        public string nQiSkillID;
        public string nSkillIcon;
        public int addWu;
        public int addZhi;
        public int addBing;
        public int addRetinue;
        public string nTalentChoice1;
        public string nTalentChoice2;
    }
}
