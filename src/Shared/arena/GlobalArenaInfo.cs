using Shared;

namespace velmorprotocol;

/// <summary>The whole tournament.</summary>
[Message(487)]
public sealed class GlobalArenaInfo
{
    [Field(1)] public List<DivisionInfo>? kPlayonDivisions;
    [Field(2)] public DivisionInfo? kPlayoffDivision;
    [Field(3)] public List<RecommendMatch>? kRecommendMatchs;
}
