using Shared;

namespace velmorprotocol;

/// <summary>One saved rune plan.</summary>
[Message(456)]
public sealed class RuneSuit
{
    [Field(1)] public string? strName; // plan name
    [Field(2)] public List<int>? iGuid; // guids of the plan's runes
    [Field(3)] public int iTroopID; // the troop the plan is applied to
}
