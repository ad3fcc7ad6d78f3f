using Shared;

namespace velmorprotocol;

/// <summary>One feed entry.</summary>
[Message(360)]
public sealed class GlobalWarBattleFeed
{
    [Field(1)] public string? name_1; // name of the first player of the entry
    [Field(2)] public uint room_id_1; // room of the first player
    [Field(3)] public uint op_type; // global_war_feed_type
    [Field(4)] public string? name_2; // name of the second player
    [Field(5)] public uint room_id_2; // room of the second player
    [Field(6)] public uint extra_data; // value of the entry
    [Field(7)] public uint time; // time of the entry, seconds since 1970
    [Field(8)] public uint extra_data_1; // contribution awarded by the entry
    [Field(9)] public uint extra_data_2; // player id of the player who receives that contribution
}
