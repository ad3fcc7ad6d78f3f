using Shared;

namespace velmorprotocol;

[Message(329)]
public sealed class SSReqBuyBattleCount
{
    [Field(1)] public uint player_id; // player who buys
    [Field(2)] public uint guild_id; // that player's guild
    [Field(3)] public uint server_id; // that player's server
}
