using Shared;

namespace velmorprotocol;

[Message(233)]
public sealed class SCViceMasterTitleChange
{
    [Always(1)] public uint op_uid; // player id of the member concerned
    [Always(2)] public uint new_title; // the member's new EGuildTitleType
}
