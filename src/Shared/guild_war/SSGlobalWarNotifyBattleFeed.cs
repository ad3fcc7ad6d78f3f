using Shared;

namespace velmorprotocol;

[Message(379)]
public sealed class SSGlobalWarNotifyBattleFeed
{
    [Field(1)] public SCGlobalWarBattleFeed? feed_info;
    [Field(2)] public List<uint>? all_players; // player ids of the recipients
}
