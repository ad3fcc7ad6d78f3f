using Shared;

namespace velmorprotocol;

/// <summary>A team that marches from one city to another.</summary>
[Message(398)]
public sealed class CCMoveTeam
{
    [Field(1)] public int teamId;
    [Field(2)] public int faction; // faction of the marching team
    [Field(3)] public uint goTime; // server time (seconds) of departure
    [Field(4)] public uint reachTime; // server time of arrival
    [Field(5)] public int fromCity; // city of departure
    [Field(6)] public int tarCity; // target city
    [Field(7)] public List<CCPlayer>? players; // members, the creator included
    [Field(8)] public int creatorID;
    [Field(9)] public string? creatorName;
    [Field(10)] public int buffID; // team buff (row of the country-war team-buff table)
    [Field(11)] public int joinBingliMin; // least troop strength a player needs to join
    [Field(12)] public int shanzeiCount;
}
