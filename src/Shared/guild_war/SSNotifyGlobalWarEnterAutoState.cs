using Shared;

namespace velmorprotocol;

[Message(382)]
public sealed class SSNotifyGlobalWarEnterAutoState
{
    [Field(1)] public uint player_id; // the player who enters the automatic state
    [Field(2)] public uint kick_off_time;
}
