using Shared;

namespace velmorprotocol;

[Message(383)]
public sealed class SSNotifyGlobalWarLeaveAutoState
{
    [Field(1)] public uint player_id; // the player who leaves the automatic state
}
