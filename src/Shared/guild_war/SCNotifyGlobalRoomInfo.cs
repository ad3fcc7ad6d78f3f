using Shared;

namespace velmorprotocol;

/// <summary>The state of the player's own room.</summary>
[Message(337)]
public sealed class SCNotifyGlobalRoomInfo
{
    [Field(1)] public uint room_state; // ERoomState of the room
    [Field(2)] public GlobalRoomMemberList? player_list; // the members
    [Field(3)] public uint master_id; // player id of the room master
    [Field(4)] public uint room_id;
    [Field(5)] public uint start_match_time; // server time (seconds) at which the search or the war began, or a ban ends
}
