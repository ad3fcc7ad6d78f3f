using Shared;

namespace velmorprotocol;

/// <summary>One match of a stage.</summary>
[Message(483)]
public sealed class MatchInfo
{
    [Always(1)] public int nCurrRound;
    [Field(2)] public List<int>? nPlayerIndex;
    [Field(3)] public List<MatchResultInfo>? kMatchResults;
    [Field(4)] public int nDivisionIdx;
    [Field(5)] public int nStage;
    [Field(6)] public int nMatchIdx;
}
