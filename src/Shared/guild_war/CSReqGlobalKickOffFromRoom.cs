using Shared;

namespace velmorprotocol;

[Message(339)]
public sealed class CSReqGlobalKickOffFromRoom
{
    [Field(1)] public uint kicked_id; // player id of the member to remove
}
