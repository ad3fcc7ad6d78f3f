using Shared;

namespace velmorprotocol;

[Message(320)]
public sealed class SSNotifyBuildingState
{
    [Field(1)] public SCNotifyBuildingState? building_state_info; // the notification to pass on
}
