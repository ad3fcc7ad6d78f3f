using Shared;

namespace velmorprotocol;

/// <summary>The result of one hammer beat.</summary>
[Message(268)]
public sealed class SCHammerBeat
{
    [Field(1)] public uint type; // beat type
    [Field(2)] public uint get_blood; // blood gained
    [Field(3)] public uint get_card_soul; // card soul gained
    [Field(4)] public uint hammer_time; // hammer time after the beat
    [Field(5)] public uint round_idx; // round index
}
