using Shared;

namespace velmorprotocol;

[Message(341)]
public sealed class CSReqGlobalAnswerToEnterRoom
{
    [Field(1)] public uint room_id; // the room whose invitation is accepted
}
