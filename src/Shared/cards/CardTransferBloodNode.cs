using Shared;

namespace velmorprotocol;

/// <summary>One entry of the feed of recent gains.</summary>
[Message(267)]
public sealed class CardTransferBloodNode
{
    [Field(1)] public uint uid;
    [Field(2)] public uint get_blood; // blood gained
    [Field(3)] public uint server_id;
    [Field(4)] public string? name;
    [Field(5)] public uint get_card_soul; // card soul gained
    [Field(6)] public uint round_idx; // round index
    [Field(7)] public uint time; // time of the gain
}
