using Shared;

namespace velmorprotocol;

[Message(229)]
public sealed class CSReqVisitGuildMember
{
    [Always(1)] public uint visiting_uid; // player id of the member to visit
}
