using Shared;

namespace velmorprotocol;

/// <summary>The restraint between spearmen, cavalry and archers, and their tech levels.</summary>
[Message(122)]
public sealed class TechRestraint
{
    [Always(1)] public float fQiangToQi;
    [Always(2)] public float fQiToGong;
    [Always(3)] public float fGongToQiang;
    [Field(4)] public int QiangLevel;
    [Field(5)] public int QiLevel;
    [Field(6)] public int GongLevel;
}
