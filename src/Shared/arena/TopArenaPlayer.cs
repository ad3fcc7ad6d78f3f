using Shared;

namespace velmorprotocol;

/// <summary>A player of the top arena.</summary>
[Message(468)]
public sealed class TopArenaPlayer
{
    [Field(1)] public int iPlayerId;
    [Field(2)] public int iServerId;
    [Field(3)] public int iZhanli;
    [Field(4)] public int iScore;
    [Field(5)] public int iShowCard;
    [Field(6)] public string? strName;
    [Field(7)] public int iSeasonId;
    [Field(8)] public SelfAvatar? avatarInfo;
}
