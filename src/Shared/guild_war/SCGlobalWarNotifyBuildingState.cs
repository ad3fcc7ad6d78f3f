using Shared;

namespace velmorprotocol;

/// <summary>Changed buildings.</summary>
[Message(365)]
public sealed class SCGlobalWarNotifyBuildingState
{
    [Field(1)] public List<GlobalWarBuildingStateNode>? state_info; // the changed buildings
    [Always(2)] public uint room_id_a; // room a of the pairing
    [Always(3)] public uint room_id_b; // room b of the pairing
}
