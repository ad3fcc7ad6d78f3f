using Shared;

namespace velmorprotocol;

/// <summary>The progress of a conquest.</summary>
[Message(281)]
public sealed class BuildingConquereState
{
    [Field(1)] public uint building_id;
    [Field(2)] public uint conquere_player_count; // number of players conquering
    [Field(3)] public uint left_length; // conquest length still to go
    [Field(4)] public uint speed; // conquest length covered per second
    [Field(5)] public uint total_length; // full conquest length
}
