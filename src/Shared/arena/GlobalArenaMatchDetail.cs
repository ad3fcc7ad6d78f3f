using Shared;

namespace velmorprotocol;

/// <summary>The detail of one match.</summary>
[Message(490)]
public sealed class GlobalArenaMatchDetail
{
    [Always(1)] public int nDivisionIdx;
    [Always(2)] public int nMatchStage;
    [Always(3)] public int nMatchIdx;
    [Field(4)] public List<GlobalArenaPlayerSupporter>? kHomeSupporters;
    [Field(5)] public List<GlobalArenaPlayerSupporter>? kAwaySupporters;
    [Field(6)] public List<int>? nBetCount;
    [Field(7)] public List<int>? nCheerCount;
    [Field(8)] public List<GlobalPlayer>? kWachters;
    [Field(9)] public GlobalPlayer? kNewWatcher;
}
