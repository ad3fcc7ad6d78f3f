using Shared;

namespace velmorprotocol;

/// <summary>The outcome of one round of a match.</summary>
[Message(482)]
public sealed class MatchResultInfo
{
    [Always(1)] public int nWinnerSide;
    [Field(2)] public int nWinnerTroopIdx;
    [Field(3)] public int nLoserTroopIdx;
    [Field(4)] public string? strBattleId;
}
