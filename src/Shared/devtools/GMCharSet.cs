using Shared;

namespace velmorprotocol;

[Message(172)]
public sealed class GMCharSet
{
    [Field(1)] public string? head;
    [Field(2)] public string? charSet;
}
