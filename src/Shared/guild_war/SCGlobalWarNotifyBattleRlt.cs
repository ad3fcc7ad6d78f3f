using Shared;

namespace velmorprotocol;

/// <summary>The pairing is decided.</summary>
[Message(368)]
public sealed class SCGlobalWarNotifyBattleRlt
{
    [Always(1)] public uint room_id_winner; // winning room
    [Always(2)] public uint room_id_loser; // losing room
    [Always(3)] public uint room_id_a; // room a of the pairing
    [Always(4)] public uint room_id_b; // room b of the pairing
    [Field(5)] public uint room_a_score; // final score of room a
    [Field(6)] public uint room_b_score; // final score of room b
    [Field(7)] public uint battle_rlt; // result code of the pairing
}
