using Shared;

namespace velmorprotocol;

[Message(244)]
public sealed class SCModifyGuildName
{
    [Field(1)] public string? guild_name; // the guild name now in force
}
