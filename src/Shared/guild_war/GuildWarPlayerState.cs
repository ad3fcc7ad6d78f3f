using Shared;

namespace velmorprotocol;

/// <summary>Where a player is and what the player does.</summary>
[Message(278)]
public sealed class GuildWarPlayerState
{
    [Field(1)] public uint player_id;
    [Field(2)] public uint from_building_id; // building that the player comes from
    [Field(3)] public uint to_building_id; // building that the player goes to or stands at
    [Field(4)] public uint state;
    [Field(5)] public uint state_left_time; // server time (seconds) at which the state ends
    [Field(6)] public uint guild_id;
    [Field(7)] public uint target_id; // opponent player id while fighting
    [Field(8)] public uint tired_layer; // fatigue layers
    [Field(9)] public List<uint>? path_nodes; // building ids of the path being marched
    [Field(10)] public string? player_name;
    [Field(11)] public uint battle_count;
    [Field(12)] public uint buy_battle_count; // battles bought
    [Field(13)] public uint fighting; // the player's power
    [Field(14)] public uint round_contribution; // contribution in the current round
    [Field(15)] public uint buff_id;
    [Field(16)] public uint title_id; // id of the player's war title
}
