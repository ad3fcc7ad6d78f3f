using Shared;

namespace velmorprotocol;

[Message(157)]
public sealed class FriendReqList
{
    [Field(1)] public List<FriendData>? kFriendReqList; // the listed players, in the server's order
}
