using Shared;

namespace velmorprotocol;

/// <summary>The war of a pairing is over.</summary>
[Message(316)]
public sealed class SCNotifyGuildWarBattleRlt
{
    [Always(1)] public uint guild_id_winner; // winning guild
    [Always(2)] public uint guild_id_loser; // losing guild
    [Field(3)] public uint guild_score_a; // final score of side a
    [Field(4)] public uint guild_score_b; // final score of side b
}
