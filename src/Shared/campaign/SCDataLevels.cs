using Shared;

namespace velmorprotocol;

/// <summary>Campaign progress.</summary>
[Message(22)]
public sealed class SCDataLevels
{
    [Always(1)] public int prototype;
    [Field(2)] public List<int>? normalopen; // per level, a bit set of the opened difficulties
    [Field(3)] public List<int>? normalstars; // per level, stars earned in the normal levels (GQ_Normal 0)
    [Field(4)] public List<int>? hellstars; // per level, stars earned in the hell levels (GQ_Hell 1)
    [Field(5)] public List<int>? holidaystars; // per level, stars earned in the holiday levels (CQ_Holiday 2)
    [Field(6)] public List<int>? banditstars; // per level, stars earned in the bandit levels (GQ_Bandit 6)
}
