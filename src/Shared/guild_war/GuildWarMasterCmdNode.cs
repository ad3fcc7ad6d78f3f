using Shared;

namespace velmorprotocol;

/// <summary>A command of the guild's leader.</summary>
[Message(290)]
public sealed class GuildWarMasterCmdNode
{
    [Field(1)] public uint cmd_id; // command id
    [Field(2)] public uint cmd_type; // command kind
    [Field(3)] public uint building_id; // building the command points at
    [Field(4)] public uint send_time; // server time (seconds) at which the command was issued
}
