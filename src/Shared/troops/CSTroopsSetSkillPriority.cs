using Shared;

namespace velmorprotocol;

/// <summary>Skill order of one troop.</summary>
[Message(41)]
public sealed class CSTroopsSetSkillPriority
{
    [Always(1)] public int troopindex; // troop position 0..4
    [Always(2)] public int Priority; // new skill priority of that troop
    [Field(3)] public int index;
}
