using Shared;

namespace velmorprotocol;

/// <summary>One entry of the feed.</summary>
[Message(308)]
public sealed class GuildWarBattleFeed
{
    [Field(1)] public string? name_1; // first name of the entry
    [Field(2)] public uint guild_id_1; // guild of the first name
    [Field(3)] public uint op_type; // kind of entry (0 to 6)
    [Field(4)] public string? name_2; // second name of the entry
    [Field(5)] public uint guild_id_2; // guild of the second name
    [Field(6)] public uint extra_data; // kill streak (kinds 0 and 6) or building id (kinds 2 to 5)
    [Field(7)] public uint time; // server time (seconds) of the event
    [Field(8)] public uint extra_data_1;
    [Field(9)] public uint extra_data_2; // player who receives that reward
}
