using Shared;

namespace velmorprotocol;

[Message(220)]
public sealed class SCReqGuildMemberList
{
    [Field(1)] public List<GuildMemberInfo>? members; // all members
}
