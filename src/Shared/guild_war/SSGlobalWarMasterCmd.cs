using Shared;

namespace velmorprotocol;

[Message(387)]
public sealed class SSGlobalWarMasterCmd
{
    [Field(1)] public SCGlobalWarMasterCmd? cmd;
    [Field(2)] public List<uint>? all_players; // player ids of the recipients
    [Field(3)] public uint room_id; // the commanding room
}
