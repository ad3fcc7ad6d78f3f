/*
 * Describes one skill in plain numbers, from its morale need, type and range to its base cure and
 * damage values.
 */
using Shared;

namespace velmorprotocol;

[Message(111)]
public sealed class SkillDesc
{
    [Always(1)] public int id;
    [Always(2)] public float fNeedMoral;
    [Always(3)] public int nType;
    [Always(4)] public int nRange;
    [Always(5)] public int nLifeRound;
    [Always(6)] public float fSpeed;
    [Always(7)] public float fBaseCureValue;
    [Always(8)] public float fBaseDamageValue;
    [Always(9)] public float fForceEffect;
}
