using Shared;

namespace velmorprotocol;

[Message(373)]
public sealed class SSGlobalWarNotifyPlayerState
{
    [Field(1)] public SCGlobalWarNotifyPlayerState? player_state_info; // the notification
    [Field(2)] public List<uint>? all_players; // player ids of the recipients
}
