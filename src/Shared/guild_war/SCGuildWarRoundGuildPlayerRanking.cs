using Shared;

namespace velmorprotocol;

[Message(305)]
public sealed class SCGuildWarRoundGuildPlayerRanking
{
    [Always(1)] public uint player_id;
    [Field(2)] public List<GuildWarPlayerScore>? PlayerScores_a; // entries of side a
    [Field(3)] public List<GuildWarPlayerScore>? PlayerScores_b; // entries of side b
}
