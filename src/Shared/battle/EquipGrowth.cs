using Shared;

namespace velmorprotocol;

/// <summary>One growth bonus of a war equipment.</summary>
[Message(108)]
public sealed class EquipGrowth
{
    [Field(1)] public int type;
    [Field(2)] public float value;
}
