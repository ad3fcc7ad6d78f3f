using Shared;

namespace velmorprotocol;

/// <summary>One reward line of a batch completion.</summary>
[Message(261)]
public sealed class AccreditBatchRewardUnit
{
    [Field(1)] public uint res_type; // reward type, a value of ERewardType
    [Field(2)] public uint count; // amount
}
