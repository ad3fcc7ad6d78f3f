using Shared;

namespace velmorprotocol;

[Message(322)]
public sealed class SSNotifyGuildWarStage
{
    [Field(1)] public SCNotifyGuildWarStage? guild_war_stage_info; // the notification to pass on
}
