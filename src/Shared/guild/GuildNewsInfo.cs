using Shared;

namespace velmorprotocol;

/// <summary>One entry of the guild news.</summary>
[Message(213)]
public sealed class GuildNewsInfo
{
    [Always(1)] public uint news_id;
    [Always(2)] public uint op_type; // GuildNewsMsgType
    [Always(3)] public uint op_uid; // player id of the acting player
    [Field(4)] public string? op_name; // name of the acting player
    [Always(5)] public uint char_uid;
    [Field(6)] public string? char_name; // name of the second player
    [Always(7)] public uint op_time; // time of the event, server time in seconds
    [Always(8)] public uint news_data;
    [Always(9)] public uint news_data1; // second value of the entry
}
