using Shared;

namespace velmorprotocol;

[Message(390)]
public sealed class SCGlobalWarCanInvitedFriendList
{
    [Field(1)] public List<FriendData>? friend_list;
}
