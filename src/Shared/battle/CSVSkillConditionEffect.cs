namespace Shared;

[Table]
public sealed partial class CSVSkillConditionEffect
{
    public sealed partial class Item
    {
        public int id;
        public int nSuccessSkill;
        public int nTargetRange;
        public int nTargetType;
        public int nJudgeProject;
        public int nReferenceProject;
        public int nOperatorWay;
        public int nValue;
        public int nJudgeWay;
        public string mark;
    }
}
