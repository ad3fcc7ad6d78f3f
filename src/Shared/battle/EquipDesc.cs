using Shared;

namespace velmorprotocol;

/// <summary>A war equipment on the battlefield.</summary>
[Message(109)]
public sealed class EquipDesc
{
    [Field(1)] public int csvid;
    [Field(2)] public float posx;
    [Field(3)] public float posy;
    [Field(4)] public List<EquipGrowth>? growth;
}
