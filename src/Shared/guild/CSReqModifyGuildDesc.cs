using Shared;

namespace velmorprotocol;

[Message(224)]
public sealed class CSReqModifyGuildDesc
{
    [Field(1)] public string? new_desc; // new description
}
