using Shared;

namespace velmorprotocol;

[Message(231)]
public sealed class CSReqKickoffGuildMember
{
    [Always(1)] public uint member_uid; // player id of the member to expel
}
