using Shared;

namespace velmorprotocol;

[Message(251)]
public sealed class SCGuildHuangjinRankingInfo
{
    [Field(1)] public List<GuildHuangjinRankingNode>? rankings; // ranked guilds
    [Field(2)] public GuildHuangjinRankingNode? self_guild_info; // the player's own guild
}
