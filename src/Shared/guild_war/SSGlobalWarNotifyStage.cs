using Shared;

namespace velmorprotocol;

[Message(374)]
public sealed class SSGlobalWarNotifyStage
{
    [Field(1)] public SCGlobalWarNotifyStage? global_war_stage_info; // the notification
    [Field(2)] public List<uint>? all_players; // player ids of the recipients
    [Field(3)] public uint is_added;
}
