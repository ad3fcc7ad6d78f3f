using Shared;

namespace velmorprotocol;

[Message(338)]
public sealed class CSReqGlobalAddToRoom
{
    [Field(1)] public uint room_id; // the room to join
}
