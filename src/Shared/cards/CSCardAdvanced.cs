using Shared;

namespace velmorprotocol;

[Message(50)]
public sealed class CSCardAdvanced
{
    [Always(1)] public int prototype;
    [Always(2)] public int advcardguid; // card to advance
    [Field(3)] public List<int>? sacrificeCardList; // guids of the cards consumed
}
