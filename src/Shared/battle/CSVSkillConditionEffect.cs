namespace Shared;

/// <summary>What else happens when a target meets a condition.</summary>
[Table]
public sealed partial class CSVSkillConditionEffect
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Skill cast free when it holds.</summary>
        public int nSuccessSkill;
        public int nTargetRange;
        /// <summary>0 caster, 1 targets, 2 own side, 3 enemies.</summary>
        public int nTargetType;
        /// <summary>1 hit points in percent, 2 force, 3 intelligence, 4 morale, 5 troops alive.</summary>
        public int nJudgeProject;
        /// <summary>The caster's value to compare with, nValue percent of it; 0 compares with nValue.</summary>
        public int nReferenceProject;
        /// <summary>1 to 5 for above, at least, below, at most, equal.</summary>
        public int nOperatorWay;
        public int nValue;
        /// <summary>0 one is enough, 1 all must.</summary>
        public int nJudgeWay;
        /// <summary>Note for designers.</summary>
        public string mark;
    }
}
