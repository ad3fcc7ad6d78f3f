using Shared;

namespace velmorprotocol;

/// <summary>One training field.</summary>
[Message(474)]
public sealed class SchoolFieldInfo
{
    [Field(1)] public int iFieldId; // field index (the screens show fields 0 and 1)
    [Field(2)] public int iCardId; // guid of the card placed in the field
    [Field(3)] public uint iTrainEndTime; // server time (seconds) at which the running training ends
    [Field(4)] public uint iSkillId;
    [Field(5)] public int iKeepState;
}
