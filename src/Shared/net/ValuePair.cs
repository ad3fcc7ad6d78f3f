using Shared;

namespace velmorprotocol;

/// <summary>Two numbers; the field that holds the pair says what they mean.</summary>
[Message(1)]
public sealed class ValuePair
{
    [Always(1)] public int key;
    [Always(2)] public int value;
}
