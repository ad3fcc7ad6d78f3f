using Shared;

namespace velmorprotocol;

/// <summary>A player's action passed on.</summary>
[Message(319)]
public sealed class SSReqGuildWarAct
{
    [Field(1)] public uint player_id; // acting player
    [Field(2)] public uint guild_id; // acting player's guild
    [Field(3)] public CSReqGuildWarAct? act_info; // the player's request as sent
    [Field(5)] public uint server_id; // acting player's server
}
