using Shared;

namespace velmorprotocol;

/// <summary>A new stage.</summary>
[Message(367)]
public sealed class SCGlobalWarNotifyStage
{
    [Always(1)] public uint stage_idx; // the stage, a guild_war_stage value
    [Always(2)] public uint stage_end_time; // server time at which the stage ends
    [Always(3)] public uint stage_start_time; // server time at which the stage started
}
