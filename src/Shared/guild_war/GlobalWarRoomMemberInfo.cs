using Shared;

namespace velmorprotocol;

/// <summary>One member of a room.</summary>
[Message(332)]
public sealed class GlobalWarRoomMemberInfo
{
    [Field(1)] public uint player_id;
    [Field(2)] public string? name;
    [Field(3)] public uint fighting; // player power
    [Field(4)] public uint title; // EMemberState: 0 a member, 1 the master
}
