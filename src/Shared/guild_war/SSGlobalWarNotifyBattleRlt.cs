using Shared;

namespace velmorprotocol;

/// <summary>The result of a pairing passed on.</summary>
[Message(378)]
public sealed class SSGlobalWarNotifyBattleRlt
{
    [Field(1)] public SCGlobalWarNotifyBattleRlt? battle_rlt_info;
    [Field(2)] public List<GlobalWarPlayerBattleRltNode>? win_players; // the players of the winning room
    [Field(3)] public List<GlobalWarPlayerBattleRltNode>? lose_players; // the players of the losing room
    [Field(4)] public uint winner_score; // score of the winning room
    [Field(5)] public uint loser_score; // score of the losing room
}
