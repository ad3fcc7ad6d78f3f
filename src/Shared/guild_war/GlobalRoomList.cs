using Shared;

namespace velmorprotocol;

/// <summary>A list of rooms.</summary>
[Message(333)]
public sealed class GlobalRoomList
{
    [Field(1)] public List<GlobalWarRoomInfo>? room_list;
}
