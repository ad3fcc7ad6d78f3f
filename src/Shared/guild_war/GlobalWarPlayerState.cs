using Shared;

namespace velmorprotocol;

/// <summary>One player on the map.</summary>
[Message(347)]
public sealed class GlobalWarPlayerState
{
    [Field(1)] public uint player_id;
    [Field(2)] public uint from_building_id; // building the player stands at or comes from
    [Field(3)] public uint to_building_id; // building the player goes to
    [Field(4)] public uint state;
    [Field(5)] public uint state_left_time; // server time at which the current state ends
    [Field(6)] public uint room_id;
    [Field(7)] public uint target_id; // player id of the opponent while fighting
    [Field(8)] public uint tired_layer; // fatigue layers
    [Field(9)] public List<uint>? path_nodes; // building ids of the march path, in order
    [Field(10)] public string? player_name;
    [Field(11)] public uint battle_count; // battles fought
    [Field(12)] public uint buy_battle_count; // battles bought
    [Field(13)] public uint fighting; // player power
    [Field(14)] public uint round_contribution; // contribution in the current round
    [Field(15)] public uint buff_id; // id of the buff the player carries (it decorates the name shown)
    [Field(16)] public uint title_id;
}
