using Shared;

namespace velmorprotocol;

[Message(143)]
public sealed class ActivityAsset
{
    [Field(1)] public List<ActivityPlayerData>? kActivityAsset; // the player's state in each activity that keeps one
}
