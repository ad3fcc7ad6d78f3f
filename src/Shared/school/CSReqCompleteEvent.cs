using Shared;

namespace velmorprotocol;

/// <summary>Answers the event of one dispatched card.</summary>
[Message(257)]
public sealed class CSReqCompleteEvent
{
    [Always(1)] public uint event_owner; // guid of the dispatched card whose event is answered
    [Always(2)] public uint post_event;
}
