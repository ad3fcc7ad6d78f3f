using Shared;

namespace velmorprotocol;

/// <summary>Season, round and stage of the war.</summary>
[Message(283)]
public sealed class GuildWarGlobalInfo
{
    [Field(1)] public uint guild_war_idx; // season number
    [Field(2)] public uint round_idx; // round number within the season
    [Field(3)] public uint stage_idx; // stage of the round, a guild_war_stage value
    [Field(4)] public uint stage_end_time; // server time (seconds since 1970) at which the stage ends
    [Field(5)] public uint in_guild_war;
    [Field(6)] public uint master_server; // master server of the war
}
