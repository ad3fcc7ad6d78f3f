using Shared;

namespace velmorprotocol;

[Message(299)]
public sealed class SCGuildWarGlobalGuildRanking
{
    [Field(1)] public List<GuildWarGuildScore>? GuildScores; // ranking entries
    [Always(3)] public uint guild_id;
}
