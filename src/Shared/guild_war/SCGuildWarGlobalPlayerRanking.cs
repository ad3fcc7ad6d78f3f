using Shared;

namespace velmorprotocol;

[Message(301)]
public sealed class SCGuildWarGlobalPlayerRanking
{
    [Always(1)] public uint player_id;
    [Field(2)] public List<GuildWarPlayerScore>? PlayerScores; // ranking entries
}
