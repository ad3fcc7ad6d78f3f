using Shared;

namespace velmorprotocol;

[Message(334)]
public sealed class SCGlobalGetAllPreparingRooms
{
    [Field(1)] public GlobalRoomList? room_list;
}
