using Shared;

namespace velmorprotocol;

[Message(415)]
public sealed class SCModifyGuildMsg
{
    [Field(1)] public string? new_msg;
}
