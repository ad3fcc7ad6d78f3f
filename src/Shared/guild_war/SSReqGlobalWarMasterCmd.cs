using Shared;

namespace velmorprotocol;

[Message(386)]
public sealed class SSReqGlobalWarMasterCmd
{
    [Field(1)] public GlobalWarMasterCmdNode? cmd; // the command
    [Field(2)] public uint room_id; // the commanding room
}
