using Shared;

namespace velmorprotocol;

/// <summary>One building seen close up.</summary>
[Message(359)]
public sealed class SCGlobalWarViewBuilding
{
    [Field(1)] public GlobalWarPairNode? pair_info; // the pairing
    [Field(2)] public GlobalWarBuildingStateNode? building_state;
    [Field(3)] public List<GlobalWarBuildingPlayerNode>? all_players; // the players at the building
    [Field(4)] public List<GlobalWarBuildingBattlePairNode>? battle_pairs; // the battles at the building
}
