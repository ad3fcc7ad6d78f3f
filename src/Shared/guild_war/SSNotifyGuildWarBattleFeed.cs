using Shared;

namespace velmorprotocol;

[Message(328)]
public sealed class SSNotifyGuildWarBattleFeed
{
    [Field(1)] public SCGuildWarBattleFeed? feed_info; // the feed to pass on
}
