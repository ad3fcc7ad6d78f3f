using Shared;

namespace velmorprotocol;

/// <summary>A room master's command.</summary>
[Message(369)]
public sealed class CSReqGlobalWarMasterCmd
{
    [Field(1)] public uint cmd_type; // kind of command
    [Field(2)] public uint building_id; // the building marked
}
