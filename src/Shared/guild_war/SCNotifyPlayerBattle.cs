using Shared;

namespace velmorprotocol;

/// <summary>The player has a fight to watch.</summary>
[Message(311)]
public sealed class SCNotifyPlayerBattle
{
    [Always(1)] public uint player_id;
    [Field(2)] public string? target_name; // opponent's name
    [Field(3)] public uint tired_layer; // fatigue layers
    [Field(4)] public string? battle_id; // id of the battle record to show
}
