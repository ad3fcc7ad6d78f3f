using Shared;

namespace velmorprotocol;

/// <summary>The card collection.</summary>
[Message(29)]
public sealed class SCDataCards
{
    [Always(1)] public int prototype;
    [Field(2)] public List<OneCard>? cards;
    [Field(3)] public byte[]? arrCollectFlag; // collection flags, one bit per index
    [Field(4)] public List<ValuePair>? res; // card resources as key and value pairs
    [Field(5)] public byte[]? arrSkinCollectFlag; // skin collection flags, same bit layout
}
