using Shared;

namespace velmorprotocol;

[Message(307)]
public sealed class SCGuildWarRoundGlobalPlayerRanking
{
    [Always(1)] public uint player_id;
    [Field(2)] public List<GuildWarPlayerScore>? PlayerScores; // ranking entries of the round (the kill list)
}
