using Shared;

namespace velmorprotocol;

/// <summary>One team formed in the building stage.</summary>
[Message(248)]
public sealed class CompetitorTeam
{
    [Field(1)] public int teamID;
    [Field(2)] public string? teamName;
    [Field(3)] public List<CompetitorTeamMember>? members; // members in seat order
}
