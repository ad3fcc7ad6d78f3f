using Shared;

namespace velmorprotocol;

[Message(419)]
public sealed class CSReqGuildVisitBack
{
    [Field(1)] public uint op_time;
    [Field(2)] public uint op_type; // copied from that message
    [Field(3)] public uint op_uid; // copied from that message (the visitor)
    [Field(4)] public uint char_uid; // copied from that message (the visited player)
}
