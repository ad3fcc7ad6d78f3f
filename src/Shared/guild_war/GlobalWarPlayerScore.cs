using Shared;

namespace velmorprotocol;

/// <summary>One ranking row.</summary>
[Message(356)]
public sealed class GlobalWarPlayerScore
{
    [Always(1)] public uint rank;
    [Always(2)] public uint player_id;
    [Field(3)] public string? player_name;
    [Always(4)] public uint server_id;
    [Always(5)] public uint round_win; // battles won in the round
    [Always(6)] public uint round_contribution;
    [Always(7)] public uint room_id;
}
