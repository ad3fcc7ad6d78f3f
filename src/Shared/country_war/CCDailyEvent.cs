using Shared;

namespace velmorprotocol;

/// <summary>One event of the faction's day.</summary>
[Message(411)]
public sealed class CCDailyEvent
{
    [Field(1)] public uint date; // server time (seconds) of the event, shown as 'MM/dd HH:mm'
    [Field(2)] public int eventType;
    [Field(3)] public List<string>? stringParams; // arguments of that message format, in order
}
