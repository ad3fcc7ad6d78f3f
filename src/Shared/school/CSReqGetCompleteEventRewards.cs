using Shared;

namespace velmorprotocol;

[Message(259)]
public sealed class CSReqGetCompleteEventRewards
{
    [Always(1)] public uint event_count; // event count of the stage reward
}
