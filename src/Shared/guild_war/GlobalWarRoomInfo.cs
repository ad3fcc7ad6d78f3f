using Shared;

namespace velmorprotocol;

/// <summary>One room in a room list.</summary>
[Message(331)]
public sealed class GlobalWarRoomInfo
{
    [Field(1)] public uint room_id;
    [Field(2)] public string? master_name; // name of the room master
    [Field(3)] public uint avg_fighting; // average power of the members
    [Field(4)] public uint mem_count; // number of members
}
