namespace Shared;

[Table]
public sealed partial class CSVSkillCondition
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nVanishTime;
        public int nImpactWu;
        public int nImpactZhi;
        public int nImpactBing;
        public int nImpactCure;
        public int nImpactSpeed;
        public int nImpactTime;
        public int nImpactDamage;
        public float fBegin;
        public float fEnd;
        public float fStepRange;
        public float fBaseCeof;
        public float fStepCeof;
        public int nRepeatType;
        public int nTriggerRange;
        public int nComboWay;
        public int nComboValue;
        public string strDesc;
    }
}
