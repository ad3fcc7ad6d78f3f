using Shared;

namespace velmorprotocol;

/// <summary>The event records.</summary>
[Message(260)]
public sealed class SCAccreditEventList
{
    [Field(1)] public List<uint>? events;
}
