using Shared;

namespace velmorprotocol;

/// <summary>The pairing of two rooms.</summary>
[Message(350)]
public sealed class GlobalWarPairNode
{
    [Field(1)] public GlobalWarRoomSimpleInfo? room_info_a;
    [Field(2)] public GlobalWarRoomSimpleInfo? room_info_b;
    [Always(3)] public uint battle_score_a; // score of room a
    [Always(4)] public uint battle_score_b; // score of room b
    [Field(5)] public uint stage_idx; // current stage, a guild_war_stage value
    [Field(6)] public uint stage_end_time; // server time at which the stage ends
}
