using Shared;

namespace velmorprotocol;

[Message(141)]
public sealed class GMCommand
{
    [Field(1)] public string? strCommand; // a command text
}
