using Shared;

namespace velmorprotocol;

[Message(174)]
public sealed class GMClientUpdateRequest
{
    [Always(1)] public int destServer;
    [Always(2)] public int srcClient;
    [Field(3)] public string? signature;
    [Field(4)] public List<int>? intparam;
    [Field(5)] public List<string>? strparam;
}
