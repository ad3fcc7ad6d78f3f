using Shared;

namespace velmorprotocol;

[Message(155)]
public sealed class FriendData
{
    [Field(1)] public int iPlayerID;
    [Field(2)] public string? strName;
    [Field(3)] public int iCardID;
    [Field(4)] public int iSkill; // skill-table id of that general's friend skill
    [Field(5)] public int iZhanli; // combat power
    [Field(6)] public int iReciveGiftCount; // gifts this player has received, shown against 3
    [Field(7)] public int iCharType; // character (avatar) type
    [Field(8)] public int bOnLine; // 1 online, 0 offline
    [Field(9)] public int iRankType; // a ranking type in which the player is placed
    [Field(10)] public int iRankNum; // his place in that ranking
    [Field(11)] public int iLastOnlineTime; // server time (seconds) of his last login
    [Field(12)] public bool nCanCallReturn; // the player may be called back to the game
    [Field(13)] public string? guildName;
    [Field(14)] public SelfAvatar? avatarInfo; // avatar icon, icon type and frame
    [Field(15)] public int iServerID; // server on which the player lives
    [Field(16)] public int iReceiveGiftTime;
    [Field(17)] public int iShowCardIntel;
}
