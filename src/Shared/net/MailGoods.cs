using Shared;

namespace velmorprotocol;

/// <summary>One reward.</summary>
[Message(498)]
public sealed class MailGoods
{
    [Always(1)] public int nResType;
    [Always(2)] public int nResCount;
    [Field(3)] public List<int>? nParams;
}
