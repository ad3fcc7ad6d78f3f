using Shared;

namespace velmorprotocol;

/// <summary>The player's end-of-season reward basis.</summary>
[Message(401)]
public sealed class CCFinalRewardInfo
{
    [Field(1)] public int selfZhangong; // the player's merit of the season
    [Field(2)] public int selfTopRank; // row of the country-war ranking table whose added reward applies
    [Field(3)] public int selfJunjie;
}
