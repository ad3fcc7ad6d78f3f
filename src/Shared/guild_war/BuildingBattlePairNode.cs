using Shared;

namespace velmorprotocol;

/// <summary>One fight at a building.</summary>
[Message(284)]
public sealed class BuildingBattlePairNode
{
    [Field(1)] public uint player_id_A; // first fighter
    [Field(2)] public uint player_id_B; // second fighter
    [Field(3)] public uint winner_id;
    [Field(4)] public uint left_time; // server time (seconds) at which the fight ends
    [Field(5)] public string? battle_id; // id of the fight's battle record
}
