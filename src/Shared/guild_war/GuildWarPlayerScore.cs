using Shared;

namespace velmorprotocol;

[Message(300)]
public sealed class GuildWarPlayerScore
{
    [Always(1)] public uint rank; // place in the ranking
    [Always(2)] public uint player_id;
    [Field(3)] public string? player_name;
    [Always(4)] public uint server_id;
    [Always(5)] public uint guild_id;
    [Field(6)] public string? guild_name;
    [Always(7)] public uint total_win; // wins over the season
    [Always(8)] public uint round_win;
    [Always(9)] public uint round_contribution;
}
