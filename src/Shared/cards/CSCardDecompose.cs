using Shared;

namespace velmorprotocol;

[Message(48)]
public sealed class CSCardDecompose
{
    [Always(1)] public int prototype;
    [Field(2)] public List<int>? cardguid; // guids of the normal cards to decompose
    [Field(3)] public List<ValuePair>? rescard; // resource cards (cards held as a count per card table id)
}
