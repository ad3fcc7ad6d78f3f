using Shared;

namespace velmorprotocol;

/// <summary>A room master's command.</summary>
[Message(354)]
public sealed class GlobalWarMasterCmdNode
{
    [Field(1)] public uint cmd_id; // command id
    [Field(2)] public uint cmd_type; // kind of command
    [Field(3)] public uint building_id; // the building concerned
    [Field(4)] public uint send_time; // server time of the command
}
