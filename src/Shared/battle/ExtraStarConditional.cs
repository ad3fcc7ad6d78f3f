using Shared;

namespace velmorprotocol;

/// <summary>A condition for an extra star.</summary>
[Message(125)]
public sealed class ExtraStarConditional
{
    [Field(1)] public int nExWarriorId;
    [Field(2)] public int nConditionalType;
    [Field(3)] public float fConditionalValue;
}
