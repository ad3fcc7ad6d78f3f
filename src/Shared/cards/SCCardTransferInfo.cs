using Shared;

namespace velmorprotocol;

/// <summary>The player's state in the feature.</summary>
[Message(263)]
public sealed class SCCardTransferInfo
{
    [Field(1)] public uint hammer; // hammers held
    [Field(2)] public uint gear;
    [Field(3)] public uint blood; // blood held
    [Field(4)] public uint hammer_time;
}
