using Shared;

namespace velmorprotocol;

[Message(225)]
public sealed class SCModifyGuildDesc
{
    [Field(1)] public string? new_desc; // the description now in force
}
