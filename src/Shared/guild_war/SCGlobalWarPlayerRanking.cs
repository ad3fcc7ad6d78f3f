using Shared;

namespace velmorprotocol;

/// <summary>The ranking of the pairing's players.</summary>
[Message(357)]
public sealed class SCGlobalWarPlayerRanking
{
    [Always(1)] public uint player_id; // the requesting player
    [Field(2)] public List<GlobalWarPlayerScore>? PlayerScores; // the rows, shown in the order sent
}
