using Shared;

namespace velmorprotocol;

/// <summary>The members of a room.</summary>
[Message(336)]
public sealed class GlobalRoomMemberList
{
    [Field(1)] public List<GlobalWarRoomMemberInfo>? member_list;
}
