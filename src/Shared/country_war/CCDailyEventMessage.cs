/*
 * Wraps the day's CCDailyEvent entries in one message; factionEvents may be null.
 */
using Shared;

namespace velmorprotocol;

[Message(412)]
public sealed class CCDailyEventMessage
{
    [Field(1)] public List<CCDailyEvent>? factionEvents;
}
