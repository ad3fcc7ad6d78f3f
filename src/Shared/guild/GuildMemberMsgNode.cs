using Shared;

namespace velmorprotocol;

[Message(416)]
public sealed class GuildMemberMsgNode
{
    [Field(1)] public uint op_time; // time of the event, server time in seconds
    [Field(2)] public uint op_type; // kind of message: 0 none, 1 a visit
    [Field(3)] public uint op_uid; // player id of the acting player
    [Field(4)] public string? op_name; // name of the acting player
    [Field(5)] public uint char_uid; // player id of the other player
    [Field(6)] public string? char_name; // name of the other player
}
