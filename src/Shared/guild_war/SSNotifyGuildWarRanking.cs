using Shared;

namespace velmorprotocol;

[Message(327)]
public sealed class SSNotifyGuildWarRanking
{
    [Field(1)] public uint guild_war_idx; // season number
    [Field(2)] public List<GuildWarGuildRanking>? ranking_info; // guild places
}
