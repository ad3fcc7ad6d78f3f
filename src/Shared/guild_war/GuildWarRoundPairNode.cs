using Shared;

namespace velmorprotocol;

/// <summary>The pairings of one round.</summary>
[Message(289)]
public sealed class GuildWarRoundPairNode
{
    [Always(1)] public uint round_id;
    [Field(2)] public List<GuildWarPairNode>? pairs; // the pairings of the round
    [Always(3)] public uint stage_idx; // stage of the round, a guild_war_stage value
    [Always(4)] public uint stage_end_time; // server time (seconds) at which the stage ends
}
