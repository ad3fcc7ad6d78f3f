using Shared;

namespace velmorprotocol;

[Message(444)]
public sealed class SCTopteamLikeTeam
{
    [Field(1)] public int iRegionId;
    [Field(2)] public int iTeamId; // team liked
    [Field(3)] public int iLikeCount; // the team's like count
    [Field(4)] public int iErrorCode; // 0 on success
}
