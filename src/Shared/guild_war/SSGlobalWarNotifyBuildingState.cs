using Shared;

namespace velmorprotocol;

[Message(372)]
public sealed class SSGlobalWarNotifyBuildingState
{
    [Field(1)] public SCGlobalWarNotifyBuildingState? building_state_info; // the notification
    [Field(2)] public List<uint>? all_players; // player ids of the recipients
}
