using Shared;

namespace velmorprotocol;

/// <summary>Conquest progress of a building.</summary>
[Message(351)]
public sealed class GlobalWarBuildingConquereState
{
    [Field(1)] public uint building_id;
    [Field(2)] public uint conquere_player_count; // players conquering it
    [Field(3)] public uint left_length; // conquest length still to go
    [Field(4)] public uint speed; // conquest speed
    [Field(5)] public uint total_length; // whole conquest length
}
