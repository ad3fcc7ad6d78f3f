using Shared;

namespace velmorprotocol;

[Message(376)]
public sealed class SSGlobalWarNotifyBuildingConquereState
{
    [Field(1)] public SCGlobalWarNotifyBuildingConquereState? conquere_info; // the notification
    [Field(2)] public List<uint>? all_players; // player ids of the recipients
}
