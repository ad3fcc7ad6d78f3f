using Shared;

namespace velmorprotocol;

/// <summary>The snapshot of the player's country-war group.</summary>
[Message(404)]
public sealed class CCGroupInfo
{
    [Field(1)] public int seasonID;
    [Field(2)] public int stage;
    [Field(3)] public int winFaction; // winning faction of the season
    [Field(4)] public CCPlayer? selfInfo; // the player's own record
    [Field(5)] public List<CCCity>? citys; // every city of the group
    [Field(7)] public List<CCMoveTeam>? teams; // moving teams
    [Field(8)] public int selfZhangong;
    [Field(9)] public CCFinalRewardInfo? rewardInfo; // end-of-season reward basis
    [Field(10)] public CCAutoBuyBingli? autoBuyBingli; // automatic troop purchase state
    [Field(11)] public List<CCRaoxiInfo>? raoxiList; // harassing raids under way
}
