using Shared;

namespace velmorprotocol;

/// <summary>One building.</summary>
[Message(352)]
public sealed class GlobalWarBuildingStateNode
{
    [Field(1)] public uint building_id;
    [Field(2)] public uint building_state;
    [Field(3)] public uint building_state_left_time; // end of the building's current state
    [Field(4)] public uint room_id_a; // room of the first side present
    [Field(5)] public uint player_count_a; // its players at the building
    [Field(6)] public uint room_id_b; // room of the second side present
    [Field(7)] public uint player_count_b; // its players at the building
    [Field(8)] public uint owner_room_id; // room that owns the building
    [Field(9)] public GlobalWarBuildingConquereState? conquere_info; // conquest progress
    [Field(10)] public uint occupytime; // server time of the last change of owner
}
