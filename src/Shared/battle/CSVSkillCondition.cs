namespace Shared;

/// <summary>When and how strongly a skill works.</summary>
[Table]
public sealed partial class CSVSkillCondition
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>
        /// What is measured: 1 and 2 hit points of caster and target in percent, 3 and 4 those lost, 5 seconds, 6 morale,
        /// 7 distance, 8 targets, 9 and 10 own and enemy fallen, 11 weather, 12 friends near.
        /// </summary>
        public int nType;
        /// <summary>Round after which it stops; 0 never.</summary>
        public int nVanishTime;
        /// <summary>Not 0 changes force; so for the six that follow.</summary>
        public int nImpactWu;
        public int nImpactZhi;
        public int nImpactBing;
        public int nImpactCure;
        public int nImpactSpeed;
        public int nImpactTime;
        public int nImpactDamage;
        /// <summary>From here to fEnd the effect grows by fStepCeof with every fStepRange.</summary>
        public float fBegin;
        public float fEnd;
        public float fStepRange;
        /// <summary>Effect at fBegin.</summary>
        public float fBaseCeof;
        public float fStepCeof;
        public int nRepeatType;
        public int nTriggerRange;
        public int nComboWay;
        public int nComboValue;
        /// <summary>Note for designers.</summary>
        public string strDesc;
    }
}
