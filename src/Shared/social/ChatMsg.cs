using Shared;

namespace velmorprotocol;

/// <summary>A chat message, in both directions.</summary>
[Message(198)]
public sealed class ChatMsg
{
    [Field(1)] public int iChatType; // channel type, a value of EChatMsgType (100 for a like request)
    [Field(2)] public int iSrcID; // sender's player id
    [Field(3)] public int iTargetID; // target player id of a private message or a like
    [Field(4)] public string? strSrcName; // sender's name
    [Field(5)] public string? strTargetName; // target's name (private messages)
    [Field(6)] public string? strContent; // message text
    [Field(7)] public int iHeadCardID; // card-table id of the sender's head card (portrait)
    [Field(8)] public int iZhanliLevel; // sender's combat power
    [Field(9)] public int iRankType; // ranking kind the sender is placed in
    [Field(10)] public int iRankNum; // sender's place in that ranking
    [Field(11)] public int iServerID; // sender's real server id
    [Field(12)] public int iZhangong; // sender's country-war merit, never negative
    [Field(13)] public List<ChatItem>? items; // attachments
    [Field(14)] public List<int>? iParams; // integer parameters
    [Field(15)] public long iChatTime; // server time of the message in seconds
    [Field(16)] public long iRecordID; // id of a shared battle record
    [Field(17)] public int iFaction; // sender's country-war faction (1 to 4 are the four countries)
    [Field(18)] public int iOfficer; // sender's country-war officer kind (0 none)
    [Field(19)] public List<string>? strParams; // text parameters
    [Field(20)] public SelfAvatar? avatarInfo;
    [Field(21)] public int iTargetServer; // server of the target player (private messages, likes)
    [Field(22)] public int iPlayerType; // player class number shown as a rank picture in the new-player channel
}
