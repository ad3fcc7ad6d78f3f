using Shared;

namespace velmorprotocol;

/// <summary>The end of a moving team.</summary>
[Message(400)]
public sealed class CCDisbandTeam
{
    [Field(1)] public int teamId; // id of the ended team
    [Field(2)] public CCCity? city; // the target city's state at the end
    [Field(3)] public int reason; // cause of the end
    [Field(4)] public int preCityFaction; // the city's faction before the march arrived
}
