using Shared;

namespace velmorprotocol;

[Message(232)]
public sealed class CSReqViceMasterTitleChange
{
    [Always(1)] public uint op_uid; // player id of the member concerned
    [Always(2)] public uint op_type; // EGuildChangeViceMasterTitleType
}
