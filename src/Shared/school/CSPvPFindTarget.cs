using Shared;

namespace velmorprotocol;

/// <summary>Find a plunder target, take revenge, or claim a defence reward.</summary>
[Message(98)]
public sealed class CSPvPFindTarget
{
    [Always(1)] public int prototype;
    [Always(2)] public int pvptype; // 1 a new target
    [Always(3)] public int targetid; // 0 for a new target
}
