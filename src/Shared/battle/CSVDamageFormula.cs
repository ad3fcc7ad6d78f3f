namespace Shared;

[Table]
public sealed partial class CSVDamageFormula
{
    public sealed partial class Item
    {
        public int id;
        public float fDefForceCoef;
        public float fHPTroopsCoef;
        public float fHand2HandRadius;
        public float fArcherShootRadius;
        public float fArcherShootRadiusLong;
        public float fSkillRadius;
        public float fMoralIncrease;
        public float fQiangjianRadius;
        public float fIntelBaseLevelParam1;
        public float fIntelBaseLevelParam2;
        public float fIntelBaseLevelParam3;
        public float fIntelSkillRatio;
        public float fSputterRadius;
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
