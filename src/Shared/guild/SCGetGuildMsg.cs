using Shared;

namespace velmorprotocol;

[Message(413)]
public sealed class SCGetGuildMsg
{
    [Field(1)] public string? guild_msg;
}
