using Shared;

namespace velmorprotocol;

/// <summary>Every action of a player.</summary>
[Message(302)]
public sealed class CSReqGuildWarAct
{
    [Field(1)] public uint building_id; // building acted on (target of a move)
    [Field(2)] public uint act_type;
    [Field(3)] public List<uint>? path_nodes; // building ids of the path (move only)
    [Field(4)] public uint player_id; // player acted on
    [Field(5)] public uint guild_id; // guild of the war
    [Field(6)] public uint server_id; // server of that guild
}
