using Shared;

namespace velmorprotocol;

[Message(36)]
public sealed class SCTopRewardItem
{
    [Field(1)] public int csvid; // id of the reward tier's table row
    [Field(2)] public int gear; // tier (place bracket) of the reward
    [Field(3)] public int tplayer; // player id of the player who reached the tier
    [Field(4)] public string? playername; // that player's name
    [Field(5)] public int avatarID; // that player's head-icon id
    [Field(6)] public int intparam;
    [Field(7)] public SelfAvatar? avatarInfo; // that player's avatar icon, icon type and frame
}
