using Shared;

namespace velmorprotocol;

/// <summary>The player has a battle.</summary>
[Message(363)]
public sealed class SCGlobalWarNotifyPlayerBattle
{
    [Always(1)] public uint player_id; // the player concerned
    [Field(2)] public string? target_name; // name of the opponent
    [Field(3)] public uint tired_layer; // fatigue layers, shown with the battle
    [Field(4)] public string? battle_id; // id of the battle record
    [Field(5)] public uint buff_id; // buff of the opponent
}
