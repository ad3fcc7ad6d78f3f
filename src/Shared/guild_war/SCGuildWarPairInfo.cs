using Shared;

namespace velmorprotocol;

[Message(294)]
public sealed class SCGuildWarPairInfo
{
    [Field(1)] public GuildWarGlobalInfo? season_info; // season, round and stage
    [Field(2)] public List<GuildWarRoundPairNode>? pairs; // pairings, one entry per round
    [Always(3)] public uint guild_id;
}
