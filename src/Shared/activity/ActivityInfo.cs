using Shared;

namespace velmorprotocol;

[Message(147)]
public sealed class ActivityInfo
{
    [Field(1)] public List<ActivityInfoData>? kActivityInfo; // the activities that exist for this player, in the server's order
}
