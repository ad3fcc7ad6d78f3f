using Shared;

namespace velmorprotocol;

[Message(380)]
public sealed class SSReqGlobalWarBuyBattleCount
{
    [Field(1)] public uint player_id; // the player who buys a battle
}
