using Shared;

namespace velmorprotocol;

[Message(297)]
public sealed class SCGuildWarGuildBattleInfo
{
    [Field(1)] public GuildWarGuildSimpleInfo? simple_info; // the guild
    [Always(2)] public uint self_score; // the guild's score
    [Field(3)] public List<GuildWarBattleRlt>? pair_battle_rlts; // results against each opponent
}
