using Shared;

namespace velmorprotocol;

[Message(418)]
public sealed class SCGetGuildMsgFlag
{
    [Field(1)] public uint guild_msg_flag;
    [Field(2)] public uint member_msg_flag; // 1 = there are new personal messages
}
