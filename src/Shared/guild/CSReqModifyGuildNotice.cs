using Shared;

namespace velmorprotocol;

[Message(239)]
public sealed class CSReqModifyGuildNotice
{
    [Field(1)] public string? new_notice;
}
