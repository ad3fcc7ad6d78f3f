using Shared;

namespace velmorprotocol;

/// <summary>The total ranking.</summary>
[Message(164)]
public sealed class ArenaTotalRank
{
    [Field(1)] public List<ArenaTotalRankData>? kTotalRank; // lines in rank order
    [Always(2)] public int iMyRank; // the player's own rank
    [Field(3)] public uint iCloseTime;
}
