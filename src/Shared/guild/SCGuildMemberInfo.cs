using Shared;

namespace velmorprotocol;

[Message(238)]
public sealed class SCGuildMemberInfo
{
    [Field(1)] public GuildMemberInfo? member_self; // the player's own member record
}
