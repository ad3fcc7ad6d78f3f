using Shared;

namespace velmorprotocol;

/// <summary>A player's action passed on.</summary>
[Message(371)]
public sealed class SSReqGlobalWarAct
{
    [Field(1)] public uint player_id; // the acting player
    [Field(2)] public uint room_id; // the acting player's room
    [Field(3)] public CSReqGlobalWarAct? act_info;
    [Field(5)] public uint server_id; // the acting player's server
}
