using Shared;

namespace velmorprotocol;

/// <summary>Two guilds paired against each other, with their results.</summary>
[Message(280)]
public sealed class GuildWarPairNode
{
    [Field(1)] public GuildWarGuildSimpleInfo? guild_info_a; // guild of side a
    [Field(2)] public GuildWarGuildSimpleInfo? guild_info_b; // guild of side b
    [Always(3)] public uint battle_rlt_a; // result of side a
    [Always(4)] public uint battle_rlt_b; // result of side b
    [Always(5)] public uint battle_score_a; // score of side a
    [Always(6)] public uint battle_score_b; // score of side b
    [Field(7)] public List<uint>? rlts_a; // per-round results of side a, in round order
    [Field(8)] public List<uint>? rlts_b; // per-round results of side b, in round order
}
