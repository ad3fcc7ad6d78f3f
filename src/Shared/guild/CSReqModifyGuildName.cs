using Shared;

namespace velmorprotocol;

[Message(243)]
public sealed class CSReqModifyGuildName
{
    [Field(1)] public string? new_name; // new guild name
}
