using Shared;

namespace velmorprotocol;

[Message(298)]
public sealed class GuildWarGuildScore
{
    [Always(1)] public uint rank; // place in the ranking
    [Always(2)] public uint server_id; // guild's server
    [Always(3)] public uint guild_id;
    [Field(4)] public string? guild_name;
    [Always(5)] public uint win_count;
    [Always(6)] public uint self_score; // the guild's score
    [Always(7)] public uint opponent_score;
}
