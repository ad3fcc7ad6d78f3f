namespace Shared;

/// <summary>Constants of the battle. Row 0 counts.</summary>
[Table]
public sealed partial class CSVDamageFormula
{
    public sealed partial class Item
    {
        public int id;
        public float fDefForceCoef;
        /// <summary>Hit points of one soldier.</summary>
        public float fHPTroopsCoef;
        public float fHand2HandRadius;
        public float fArcherShootRadius;
        public float fArcherShootRadiusLong;
        public float fSkillRadius;
        /// <summary>Morale gained, also the speed of its bar.</summary>
        public float fMoralIncrease;
        public float fQiangjianRadius;
        /// <summary>The three base values of intelligence skills.</summary>
        public float fIntelBaseLevelParam1;
        public float fIntelBaseLevelParam2;
        public float fIntelBaseLevelParam3;
        public float fIntelSkillRatio;
        public float fSputterRadius;
        /// <summary>Factor of damage that nothing reduces.</summary>
        public float fRealDamageCeof;
        public float fSelfBombRadius;
        public float fDamageUpLimit;
        public float fRageDamageRatio;
        public float fRageLimit;
        public float fRageIncEachAttack;
        public float fRageIncEachCast;
        public float fRageIncEachKill;
    }
}
