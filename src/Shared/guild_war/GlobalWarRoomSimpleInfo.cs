using Shared;

namespace velmorprotocol;

/// <summary>One room of a pairing.</summary>
[Message(349)]
public sealed class GlobalWarRoomSimpleInfo
{
    [Field(1)] public uint room_id;
    [Field(5)] public uint total_fighting; // summed power of the room
}
