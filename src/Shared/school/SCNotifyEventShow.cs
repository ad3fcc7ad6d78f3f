using Shared;

namespace velmorprotocol;

/// <summary>The outcome of a completed event.</summary>
[Message(258)]
public sealed class SCNotifyEventShow
{
    [Always(1)] public uint event_show; // the next event to tell
    [Always(2)] public uint status; // status of the completion as the server reports it
}
