using Shared;

namespace velmorprotocol;

[Message(317)]
public sealed class CSReqGuildWarMasterCmd
{
    [Field(1)] public uint cmd_type; // command kind
    [Field(2)] public uint building_id; // building the command points at
}
