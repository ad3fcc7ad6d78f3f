using Shared;

namespace velmorprotocol;

/// <summary>The finished guides, a bit for each.</summary>
[Message(70)]
public sealed class SCDataGuide
{
    [Always(1)] public int prototype;
    [Always(2)] public int nGuideData;
}
