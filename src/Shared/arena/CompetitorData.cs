using Shared;

namespace velmorprotocol;

/// <summary>One battle record of the qualifier.</summary>
[Message(245)]
public sealed class CompetitorData
{
    [Always(1)] public uint id; // record id, growing with each new record
    [Field(2)] public string? strWinName; // name of the winner
    [Field(3)] public string? strLoseName; // name of the loser
    [Always(4)] public uint iStreakWinCount; // the winner's current winning streak
    [Always(5)] public uint iPoint;
    [Field(6)] public int type; // kind of record
}
