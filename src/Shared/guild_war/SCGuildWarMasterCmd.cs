using Shared;

namespace velmorprotocol;

[Message(318)]
public sealed class SCGuildWarMasterCmd
{
    [Field(1)] public GuildWarMasterCmdNode? cmd; // the command
}
