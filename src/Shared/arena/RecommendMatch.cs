using Shared;

namespace velmorprotocol;

/// <summary>A match that the server recommends.</summary>
[Message(486)]
public sealed class RecommendMatch
{
    [Always(1)] public int nDivisionIdx;
    [Always(2)] public int nMatchIdx;
}
