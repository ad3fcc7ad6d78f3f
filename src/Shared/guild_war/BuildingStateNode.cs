using Shared;

namespace velmorprotocol;

/// <summary>The state of one building of the map.</summary>
[Message(282)]
public sealed class BuildingStateNode
{
    [Field(1)] public uint building_id;
    [Field(2)] public uint building_state;
    [Field(3)] public uint building_state_left_time;
    [Field(4)] public uint guild_id_a; // guild of side a (red)
    [Field(5)] public uint player_count_a; // players of side a at the building
    [Field(6)] public uint guild_id_b; // guild of side b (blue)
    [Field(7)] public uint player_count_b; // players of side b at the building
    [Field(8)] public uint owner_guild_id; // guild that holds the building
    [Field(9)] public BuildingConquereState? conquere_info; // conquest progress while the building is being conquered
    [Field(10)] public uint occupytime; // server time (seconds) at which the owner took the building
}
