using Shared;

namespace velmorprotocol;

[Message(240)]
public sealed class SCModifyGuildNotice
{
    [Field(1)] public string? new_notice; // the notice now in force
}
