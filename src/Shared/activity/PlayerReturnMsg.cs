using Shared;

namespace velmorprotocol;

[Message(428)]
public sealed class PlayerReturnMsg
{
    [Field(1)] public int returnType; // return type, the id of a CSVPlayerReturnType row
    [Field(2)] public uint closeDate; // server time in seconds at which the event ends for this player
    [Field(3)] public int callerPlayerID; // player id of the bound inviter
    [Field(4)] public int callerShowCard;
    [Field(5)] public string? callerName; // the inviter's name
    [Field(6)] public int costMoney; // money the returning player has recharged during the event
    [Field(7)] public int loginDays; // days on which the returning player has logged in during the event
    [Field(8)] public List<PlayerReturnItem>? returnItems; // quest progress, one element per quest
    [Field(9)] public int passDays; // a day count of the event
    [Field(10)] public SelfAvatar? avatarInfo;
    [Field(11)] public int afkDays; // days the player was away
}
