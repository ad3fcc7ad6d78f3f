using Shared;

namespace velmorprotocol;

[Message(330)]
public sealed class SSReqClearTiredLayer
{
    [Field(1)] public uint player_id; // player whose fatigue is cleared
    [Field(2)] public uint guild_id; // that player's guild
    [Field(3)] public uint server_id; // that player's server
}
