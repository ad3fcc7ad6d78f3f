using Shared;

namespace velmorprotocol;

[Message(63)]
public sealed class CSCardCompoundRequest
{
    [Always(1)] public int nCardIndex; // index of the card to compound
}
