using Shared;

namespace velmorprotocol;

[Message(417)]
public sealed class SCGetGuildMemberMsg
{
    [Field(1)] public List<GuildMemberMsgNode>? msg_list;
}
