using Shared;

namespace velmorprotocol;

/// <summary>One division.</summary>
[Message(485)]
public sealed class DivisionInfo
{
    [Field(1)] public List<GlobalPlayer>? kPlayers;
    [Field(2)] public List<MatchStageInfo>? kMatchStageInfo;
    [Field(3)] public int DivisionIdx;
}
