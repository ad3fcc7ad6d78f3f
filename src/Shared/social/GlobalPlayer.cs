using Shared;

namespace velmorprotocol;

[Message(34)]
public sealed class GlobalPlayer
{
    [Field(1)] public int iRegionId;
    [Field(2)] public int iServerId;
    [Field(3)] public int iPlayerId;
    [Field(4)] public string? strName;
    [Field(5)] public int iShowCard;
    [Field(6)] public int iZhanli;
    [Field(7)] public int iState;
    [Field(8)] public SelfAvatar? avatarInfo;
}
