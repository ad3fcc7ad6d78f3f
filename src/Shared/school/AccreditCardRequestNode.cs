using Shared;

namespace velmorprotocol;

/// <summary>One card to send to one map.</summary>
[Message(252)]
public sealed class AccreditCardRequestNode
{
    [Always(1)] public uint map_id; // target map, 1 to 4
    [Always(2)] public uint card_guid;
}
