using Shared;

namespace velmorprotocol;

[Message(11)]
public sealed class RemotePlayerInfo
{
    [Always(1)] public int playerid;
    [Always(2)] public int zhanLevel; // power level
    [Always(3)] public int avatarid; // the character model the player chose at creation
    [Field(4)] public string? playername;
    [Always(5)] public int coreWarriorCardId;
    [Always(6)] public int coreWarriorSkillId; // id of that general's normal skill
    [Field(7)] public SelfAvatar? avatarInfo; // the player's head icon and frame
}
