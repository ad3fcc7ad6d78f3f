using Shared;

namespace velmorprotocol;

/// <summary>The war as the player enters it.</summary>
[Message(355)]
public sealed class SCGlobalWarInfo
{
    [Field(2)] public GlobalWarBuildingPlayerNode? player_info; // the player's own information
    [Field(3)] public GlobalWarPairNode? pair_info; // the pairing with both rooms, scores and stage
    [Field(4)] public List<GlobalWarBuildingStateNode>? building_states; // every building of the map
    [Field(5)] public uint cur_building_id; // the building where the player is
    [Field(6)] public List<GlobalWarPlayerState>? player_states; // every player on the map
    [Field(7)] public uint room_title;
    [Field(8)] public GlobalWarPlayerState? self_state; // the player's own state
    [Field(9)] public GlobalWarMasterCmdNode? cmd; // the room master's latest command
}
