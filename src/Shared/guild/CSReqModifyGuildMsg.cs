using Shared;

namespace velmorprotocol;

[Message(414)]
public sealed class CSReqModifyGuildMsg
{
    [Field(1)] public string? new_msg;
}
