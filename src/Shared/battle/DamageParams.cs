using Shared;

namespace velmorprotocol;

[Message(110)]
public sealed class DamageParams
{
    [Always(1)] public float fDefForceCoef;
    [Always(2)] public float fHPTroopsCoef;
    [Always(3)] public float fHand2HandRadius;
    [Always(4)] public float fLongdistAttackRadius;
    [Always(5)] public float fSkillRadius;
    [Always(6)] public float fMoralIncrease;
    [Always(7)] public float fQiangjianRadius;
}
