using Shared;

namespace velmorprotocol;

[Message(335)]
public sealed class SCGlobalGetAllInviteList
{
    [Field(1)] public GlobalRoomList? room_list; // the inviting rooms
}
