using Shared;

namespace velmorprotocol;

/// <summary>Buildings whose state changed.</summary>
[Message(313)]
public sealed class SCNotifyBuildingState
{
    [Field(1)] public List<BuildingStateNode>? state_info; // changed buildings
    [Always(2)] public uint guild_id_a; // guild of side a
    [Always(3)] public uint guild_id_b; // guild of side b
}
