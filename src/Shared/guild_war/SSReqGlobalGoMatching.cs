using Shared;

namespace velmorprotocol;

[Message(343)]
public sealed class SSReqGlobalGoMatching
{
    [Field(1)] public uint room_id; // the room that goes into matching
    [Field(2)] public uint master_id; // player id of its master
}
