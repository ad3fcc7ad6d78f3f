using Shared;

namespace velmorprotocol;

/// <summary>One qualified player, in a team or free.</summary>
[Message(247)]
public sealed class CompetitorTeamMember
{
    [Field(1)] public int playerID;
    [Field(2)] public string? playerName;
    [Field(3)] public int avatarID;
    [Field(4)] public int zhanli; // combat power
    [Field(5)] public List<int>? cardCsvList; // card table ids of the player's generals
    [Field(6)] public int memberRank; // the player's rank in the qualifier
    [Field(7)] public SelfAvatar? avatarInfo; // avatar details
    [Field(8)] public List<int>? cardSkinList; // skin id of each general of cardCsvList, same order
}
