using Shared;

namespace velmorprotocol;

/// <summary>One dispatched card as the server reports it.</summary>
[Message(254)]
public sealed class AccreditCardNode
{
    [Always(1)] public uint map_id; // map the card was sent to (1 to 4)
    [Always(2)] public uint card_guid;
    [Always(3)] public uint card_id;
    [Always(4)] public uint event_id; // the event waiting for this card
}
