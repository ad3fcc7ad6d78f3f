using Shared;

namespace velmorprotocol;

/// <summary>The whole school.</summary>
[Message(475)]
public sealed class SchoolInfo
{
    [Field(1)] public uint iLevel; // school level
    [Field(2)] public uint iUpgradeEndTime; // server time at which the running school upgrade ends
    [Field(3)] public List<SchoolFieldInfo>? kFields; // the unlocked fields
}
