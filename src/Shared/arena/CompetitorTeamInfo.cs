using Shared;

namespace velmorprotocol;

/// <summary>The list of teams.</summary>
[Message(249)]
public sealed class CompetitorTeamInfo
{
    [Field(1)] public uint startTime; // start of team building, server seconds
    [Field(2)] public uint endTime; // end of team building, server seconds
    [Field(3)] public List<CompetitorTeam>? teamList;
    [Field(4)] public List<CompetitorTeamMember>? freeMembers; // qualified players without a team
    [Field(5)] public bool fromQuery; // true on the answer to the query (640)
}
