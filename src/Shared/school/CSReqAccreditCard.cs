using Shared;

namespace velmorprotocol;

/// <summary>The dispatch request.</summary>
[Message(253)]
public sealed class CSReqAccreditCard
{
    [Field(1)] public List<AccreditCardRequestNode>? AccreditRequests; // the cards to send, in the order chosen by the sender
}
