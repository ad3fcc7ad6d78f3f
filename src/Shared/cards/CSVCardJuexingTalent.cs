namespace Shared;

/// <summary>What an awakening level gives, by style.</summary>
[Table]
public sealed partial class CSVCardJuexingTalent
{
    public sealed partial class Item
    {
        public int id;
        public int nStyle;
        public int nJuexingLevel;
        /// <summary>Skill for spearmen: its id stands before the first |.</summary>
        public string nQiangSkillID;
        /// <summary>The same for archers.</summary>
        public string nGongSkillID;
        /// <summary>The same for cavalry.</summary>
        public string nQiSkillID;
        public string nSkillIcon;
        public int addWu;
        public int addZhi;
        public int addBing;
        /// <summary>Bonus to every follower, the same for the three abilities.</summary>
        public int addRetinue;
        /// <summary>Talents to choose from, in the same form.</summary>
        public string nTalentChoice1;
        public string nTalentChoice2;
    }
}
