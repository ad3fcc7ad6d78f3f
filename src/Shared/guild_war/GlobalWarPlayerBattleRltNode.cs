using Shared;

namespace velmorprotocol;

/// <summary>One player's share of a pairing result.</summary>
[Message(377)]
public sealed class GlobalWarPlayerBattleRltNode
{
    [Field(1)] public uint player_id;
    [Field(2)] public uint round_contribution;
}
