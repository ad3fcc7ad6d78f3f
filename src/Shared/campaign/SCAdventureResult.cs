using Shared;

namespace velmorprotocol;

/// <summary>The outcome of an adventure, a result code for each step.</summary>
[Message(75)]
public sealed class SCAdventureResult
{
    [Always(1)] public int prototype;
    [Always(2)] public int nAdventureID;
    [Field(3)] public List<int>? nAdventureResultList;
}
