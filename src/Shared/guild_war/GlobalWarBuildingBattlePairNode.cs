using Shared;

namespace velmorprotocol;

/// <summary>One battle at a building.</summary>
[Message(353)]
public sealed class GlobalWarBuildingBattlePairNode
{
    [Field(1)] public uint player_id_A; // first player
    [Field(2)] public uint player_id_B; // second player
    [Field(3)] public uint winner_id;
    [Field(4)] public uint left_time; // server time (seconds) at which the battle ends
    [Field(5)] public string? battle_id;
}
