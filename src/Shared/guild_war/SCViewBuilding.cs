using Shared;

namespace velmorprotocol;

[Message(303)]
public sealed class SCViewBuilding
{
    [Field(1)] public GuildWarPairNode? pair_info; // the pairing of the war
    [Field(2)] public BuildingStateNode? building_state; // state of the viewed building
    [Field(3)] public List<BuildingPlayerNode>? all_players; // players at the building
    [Field(4)] public List<BuildingBattlePairNode>? battle_pairs; // fights going on at the building
}
