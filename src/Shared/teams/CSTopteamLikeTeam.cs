using Shared;

namespace velmorprotocol;

/// <summary>Request to like a team.</summary>
[Message(443)]
public sealed class CSTopteamLikeTeam
{
    [Field(1)] public int iRegionId;
    [Field(2)] public int iTeamId; // team liked
}
