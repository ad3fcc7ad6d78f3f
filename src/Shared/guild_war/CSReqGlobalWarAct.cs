using Shared;

namespace velmorprotocol;

/// <summary>A player action.</summary>
[Message(358)]
public sealed class CSReqGlobalWarAct
{
    [Field(1)] public uint building_id; // the building acted on (for a move, the destination)
    [Field(2)] public uint act_type;
    [Field(3)] public List<uint>? path_nodes; // building ids of the march path, in order
    [Field(4)] public uint player_id; // the player acted on
    [Field(5)] public uint room_id; // a room id of the pairing
    [Field(6)] public uint server_id;
}
