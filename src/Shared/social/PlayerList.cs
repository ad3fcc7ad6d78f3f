using Shared;

namespace velmorprotocol;

[Message(502)]
public sealed class PlayerList
{
    [Field(1)] public List<MSPlayerBaseData>? kData;
}
